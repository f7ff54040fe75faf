import { text } from '../../../catalogue/quorvel_language';
import { nativeAlert } from '../../../platform/dialogs';
import { alertDismissed } from '../../../shell/alerts';
import { type PictureQuestion, toast } from '../../../ui';

export function tell(message: string, title = text.alert_message_socialapp): void {
  nativeAlert(message, title, text.social_login_fb_alert_ok_socialapp, alertDismissed);
}

/** Under the title "Alert". */
export const warn = (message: string): void => tell(message, text.social_login_fb_alert_socialapp);

/** The service has answered, but not with the word for "done". The screen stays as it is. */
export const tellRefused = (): void => void toast(text.alert_msg_some_error_occured_socialapp);

export const sourceQuestion = (): PictureQuestion => ({
  message: text.alert_msg_selectfrom_where_want_socialapp,
  title: text.alert_message_socialapp,
  labels: text.alert_gallery_camera_socialapp,
});
