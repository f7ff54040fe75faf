/** The stamp counts and the members of the points card. Every code of the demo app is 4711. */
import { html } from '../../../src/platform/markup';
import { generated, type Service } from '../../service/handlers';
import { stateOf, type World } from '../../world';

const countsOf = (world: World) => stateOf(world, 'stamps', () => new Map<string, number>());

const stamps: Service = {
  loyaltyCardDataSave({ deviceId, cardNo, reqType, total, cardType }, world) {
    // Stamps are counted per device and card, so the same card on another phone starts from zero.
    const key = `${deviceId} ${cardNo}`;
    // Any request type but add leaves the number as it is; a card not seen before starts at 0.
    const count = (countsOf(world).get(key) ?? 0) + (reqType === 'add' ? 1 : 0);
    // A card without a limit starts over after its freebie, also where its owner has lowered the number of stamps.
    const isOver = Number(cardType) === 0 && count >= Number(total);
    // With cardType 0 and a total of 10, the tenth stamp stores and answers 0; with cardType 1 the
    // count goes to 10 and on past it.
    countsOf(world).set(key, isOver ? 0 : count);
    return String(countsOf(world).get(key));
  },
  loyaltyCardDataValidate: ({ validateCode }) =>
    validateCode === '4711' ? '1' : 'This is not the code of the card.',
};

interface Member {
  name: string;
  email: string;
  /**
   * The loyaltycardUniqueId from the request; with the email it identifies a member at
   * registration.
   */
  card: string;
  /**
   * Given out by register; with the email it identifies a member when points are read or changed.
   */
  number: string;
  points: number;
}

const membersOf = (world: World) => stateOf(world, 'club', (): Member[] => []);

const holderOf = ({ email, cardnumber }: Record<string, string>, world: World) =>
  membersOf(world).find((member) => member.email === email && member.number === cardnumber);

const memberOf = ({ email, loyaltycardUniqueId }: Record<string, string>, world: World) =>
  membersOf(world).find((member) => member.email === email && member.card === loyaltycardUniqueId);

const club: Service = {
  loyalityCheckXml(fields, world) {
    const member = memberOf(fields, world);
    return member ? generated(world, memberDocument(member)) : 'userNotRegistered';
  },
  loyalityRegistrationXml: register,
  // An unknown holder reads as 0 points, while a change of his points is answered with a message.
  memberCardPointsDetail: (fields, world) => String(holderOf(fields, world)?.points ?? 0),
  memberCardPoints(fields, world) {
    const member = holderOf(fields, world);
    if (!member) return 'user is not attached with this card number';
    // The sign comes from the type: a redeem of '5' takes 20 points down to 15, and any other type
    // adds.
    member.points += Number(fields.points) * (fields.type === 'redeem' ? -1 : 1);
    return 'success';
  },
};

/**
 * Registering again with the same email and card gives back the first membership, its number and
 * points untouched. The number is reckoned before the push, from the members so far: the first
 * gets 204817, the second 204818.
 */
function register(fields: Record<string, string>, world: World): string {
  const { name = '', email = '', loyaltycardUniqueId: card = '' } = fields;
  const known = memberOf(fields, world);
  const member = known ?? {
    name,
    email,
    card,
    number: String(204_817 + membersOf(world).length),
    points: 20,
  };
  if (!known) membersOf(world).push(member);
  return generated(world, memberDocument(member));
}

/**
 * The validity begins on the day of the call, not of the registration, as a member keeps no date.
 */
const memberDocument = ({ name, number }: Member): string =>
  html`<loyalityRegister><memberHeader>Harbour Club</memberHeader><memberName>${name}</memberName>
<memberCode>${number}</memberCode><memberBgImage>images/demo/harbour-lighthouse.png</memberBgImage>
<memberBarCodeImg>images/demo/barcode.png</memberBarCodeImg><memberBgColor>#27455c</memberBgColor>
<validFrom>${new Date().toLocaleDateString('en-US')}</validFrom><validTo>12/31/2035</validTo>
<loyaltycardDescription>Every euro spent earns a point. Fifty points buy a coffee.</loyaltycardDescription></loyalityRegister>`.toString();

export const services = { 'utility-soap': stamps, 'loyalty-soap': club };
