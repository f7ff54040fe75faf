/** The stand-in phone's file picker, and its way of sending a form that has files. */
import { openDialog } from '../../src/platform/dialogs';
import { html } from '../../src/platform/markup';
import { call } from '../../src/platform/operations';
import { askService, type ServiceField } from '../../src/platform/service';
import type { StandInHost } from '../host';

/** The files on this phone with their sizes in KB; the film is too large for a form. */
const files: Record<string, number> = {
  '/sdcard/Pictures/birthday-cake.jpg': 1450,
  '/sdcard/Documents/sketch.pdf': 310,
  '/sdcard/Movies/last-party.mp4': 24_600,
};

export function installFilePicker(host: StandInHost): void {
  host.methods.customFormBuilderGetfile = () => {
    const paths = Object.keys(files);
    const names = paths.map((path) => path.split('/').at(-1) as string);
    openDialog(html`<h2>Choose a file</h2>`, names, (button) => {
      const path = paths[button - 1];
      if (path) call('setFilePath', path);
    });
  };
  host.methods.getFileSize = (path: string) => files[path] ?? 0;
  host.methods.uploadMultipleFiles = send;
}

/** The service of the preview keeps the names of the files alone. The page hears only of a failure. */
async function send(...form: string[]): Promise<void> {
  const [appId, formPageId, emailId, subject, , formName, formData, imageName, image, formFields] = form;
  const fields = { appId, formPageId, emailId, subject, formName, formData, image, imageName, formFields };
  await askService({
    service: 'form-builder-soap',
    method: 'sendCustomMailTemplate',
    fields: Object.entries(fields).map(([name, value = '']): ServiceField => [name, value, 'cdata']),
  }).catch(() => call('sendServerError'));
}
