/*
 * Answers with the designs of two forms as JSON and keeps the filled forms that come back in the
 * world's state. A sent form is reduced to its answers by label and starts out unpaid; a later
 * payment notice finds it by its request id and marks it paid. The designs are built at load time
 * by two small helpers, which number the choices of a field and fill in their defaults.
 */
import type { FormField, SubField } from '../../../src/forms/fields/formFields';
import type { PathHandler, Service } from '../../service/handlers';
import { stateOf, type World } from '../../world';

/** A form as the café received it. */
interface SentForm {
  requestId?: string;
  name: string;
  /** The filled fields by their labels. */
  answers: Record<string, unknown>;
  paid: boolean;
}

/**
 * Callers push to this list and change its entries in place without writing it back, so it must be
 * the stored array and not a copy.
 */
const sentForms = (world: World): SentForm[] => stateOf(world, 'form-builder-soap', () => []);

/** The forms that app owners design, and what their customers send. */
export const formBuilderSoap: Service = {
  // The arrow puts off reading cakeOrder until a call, as the constant is set further down the
  // module.
  getCustomeFormDetails: () => JSON.stringify(cakeOrder),
  saveCustomMailTemplate: keep,
  sendCustomMailTemplate: keep,
  getAppCustomFormDetails: () => JSON.stringify(tasting),
  // Nobody reads what it says to these.
  sendAppointment: () => '',
  sendSubQuoteMailTemplate: () => '',
};

/** PayPal tells the service that the form with this id was paid. */
export const paymentNotice: PathHandler = (body, world) => {
  // Without a custom field the id is null, which equals no request id, so no form is marked.
  const id = new URLSearchParams(body).get('custom');
  // A paid form stays paid when a notice for another id arrives.
  for (const form of sentForms(world)) form.paid ||= form.requestId === id;
  return '';
};

/**
 * Hoisted as a function declaration, which lets the service above name it directly. It joins two
 * JSON objects by their keys: the value Dark and the label Flavour, both under key 1, become the
 * answer Flavour: Dark. A value without a label is dropped, and of two equal labels the later
 * wins.
 */
function keep(fields: Record<string, string>, world: World): string {
  const [values, labels] = [JSON.parse(fields.formData ?? '{}'), JSON.parse(fields.imageName ?? '{}')];
  sentForms(world).push({
    requestId: fields.requestId,
    name: fields.formName ?? '',
    answers: Object.fromEntries(Object.keys(labels).map((n) => [labels[n], values[n]])),
    paid: false,
  });
  return '';
}

/**
 * The choices become numbered keys from 1 beside their count as a string: Size gets countSubField
 * '2' and the keys 1 and 2.
 */
const field = (
  fieldType: string,
  fieldLebal: string,
  mandatory: 0 | 1,
  ...choices: SubField[]
): FormField => ({
  fieldType,
  fieldLebal,
  mandatory,
  countSubField: String(choices.length),
  ...Object.fromEntries(choices.map((choice, i) => [i + 1, choice])),
});

/**
 * The value falls back to the label, also for an explicit undefined, which is how a call sets the
 * default flag alone.
 */
const choice = (subFieldLebal: string, subFieldValue = subFieldLebal, defaulSetOption = 0): SubField => ({
  subFieldLebal,
  subFieldValue,
  defaulSetOption,
});

/**
 * The category field has no numbered choices, so its count is '0'; its list hangs under a key
 * named like its type.
 */
const cakeOrder: FormField[] = [
  field('listPrice', 'Size', 1, choice('Small, for 6 ', '24'), choice('Large, for 12 ', '42.50')),
  {
    ...field('category', 'Flavour', 1),
    category: {
      optionType: 'subcatPrice',
      list: [
        {
          catName: 'Chocolate',
          subcat: [
            { subCatName: 'Dark ', price: '0' },
            { subCatName: 'With cherries ', price: '3.50' },
          ],
        },
        {
          catName: 'Carrot',
          subcat: [
            { subCatName: 'With walnuts ', price: '2' },
            { subCatName: 'Without nuts ', price: '0' },
          ],
        },
      ],
    },
  },
  field('select', 'Icing', 0, choice('Butter cream'), choice('Cream cheese', undefined, 1), choice('None')),
  field('multiselect', 'On top', 0, choice('Fresh berries'), choice('Sugar flowers'), choice('Candles')),
  field('text', 'Writing on the cake', 0),
  field('uploadPicture', 'A picture that we can work from', 0),
  field('checkbox', 'Please bake without', 0, choice('Nuts'), choice('Gluten'), choice('Lactose')),
  field('date', 'Day', 1),
  field('time', 'Time', 1),
  field('radio', 'How do you get it?', 1, choice('I pick it up', undefined, 1), choice('Bring it to me')),
  field('name', 'Name', 1),
  field('phone', 'Phone', 1),
  field('email', 'E-mail', 0),
  field('gender', 'How may we address you?', 0),
  field('state', 'Town', 0),
  field('country', 'Country', 0),
  field('textarea', 'Anything else?', 0),
];

/** What the café asks beside the date and the time of a cake tasting. */
const tasting: FormField[] = [
  field(
    'select',
    'How many guests will there be?',
    1,
    choice('Please choose'),
    choice('Up to 20', '20'),
    choice('Up to 50', '50'),
    choice('More than 50', '50+'),
  ),
  field('checkbox', 'What would you like to try?', 0, choice('Chocolate'), choice('Carrot'), choice('Lemon')),
  field('textarea', 'What do you celebrate?', 0),
];
