/*
 * Opens the edit form and saves it. Without a new picture the fields go out as one request and the
 * form is drawn again; with one, fields and picture are uploaded together and the member's profile
 * opens in the form's place. The two ways have different done-words, and any other reply counts as
 * refused.
 */
import { text } from '../../../catalogue/quorvel_language';
import { upload } from '../../../platform/files';
import { expose } from '../../../platform/operations';
import { serviceAddress } from '../../../platform/service';
import { showSaved } from '../../../ui';
import { tell, tellRefused } from '../frame/alerts';
import { loadCountries } from '../frame/country';
import { drawSocial, openSocial, sendChange } from '../frame/screens';
import { askJson, askSocial, member, textsIn } from '../frame/service';
import { EDIT_RECORD, editForm, typedProfile } from './editForm';
import { renaming } from './memberName';
import { MYProfile, outdateProfile } from './profile';
import { pendingPicture } from './profilePicture';

const operations = { EditProfile, save_edit_page, successFn_image_edit_page };
type Own = typeof operations;

declare module '../../../platform/operations' {
  interface Operations extends Own {}
}

function EditProfile(): Promise<void> {
  return openSocial({
    // The two requests run one after the other, and a failure of either leaves the screen as it
    // was.
    load: async () => ({
      countries: await loadCountries(),
      record: textsIn(await askJson('editprofile', member()), EDIT_RECORD),
    }),
    draw: ({ countries, record }) => drawSocial({ subject: 'profile form' }, editForm(record, countries)),
  });
}

async function save_edit_page(): Promise<void> {
  // Both are taken before the request. The file decides the way, the done-word and the next
  // screen, and the name has to be the one that was sent, not one typed meanwhile.
  const [file, rename] = [pendingPicture(), renaming('name_edit_page')];
  await sendChange(
    'profile',
    async () => {
      const reply = await (file ? sendWith(file) : sendFields());
      // This belongs to the request and not to the function below, which runs only if the member
      // is still on the screen. A save that he walked away from must change his name too.
      if (reply === (file ? UPLOADED : 'success')) {
        rename();
        outdateProfile();
      }
      return reply;
    },
    (reply) =>
      file ? successFn_image_edit_page({ response: reply }) : tellResult(reply === 'success', EditProfile),
  );
}

const UPLOADED = 'Information has been updated';

const sendWith = (file: string): Promise<string> =>
  upload(serviceAddress('/socialnetwork/save-profile'), {
    file,
    name: 'profilepic.jpg',
    type: 'text/plain',
    fields: { ...Object.fromEntries(member()), ...typedProfile() },
  });

function sendFields(): Promise<string> {
  // This way takes the birth date as one text, while the upload sends its three parts. A part
  // never chosen goes as its word, as in "1970-Month-Day".
  const { name, gender, birthday, birthmonth, birthyear, ...rest } = typedProfile();
  const fields = {
    name,
    gender,
    birthdate: `${birthyear}-${birthmonth}-${birthday}`,
    ...rest,
    profilepic: '',
  };
  return askSocial('saveprofile', [...member(), ...Object.entries(fields)]);
}

/**
 * The name field identifies the screen of the form, whose place the profile takes.
 */
function successFn_image_edit_page({ response }: { response: string }): Promise<void> {
  return tellResult(response === UPLOADED, () => MYProfile({ afterForm: '#name_edit_page' }));
}

/** A success is told while the screen loads that shows it. */
async function tellResult(isSaved: boolean, open: () => Promise<void>): Promise<void> {
  // No screen is opened after a refusal, so what he typed stays in the form.
  if (!isSaved) return tellRefused();
  tell(text.alert_msg_for_successfully_updated_socialapp);
  await showSaved(open, console.warn);
}

expose(operations);
