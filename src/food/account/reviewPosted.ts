import { text } from '../../catalogue/quorvel_language';
import { hideBusy } from '../../platform/busy';
import { nativeAlert } from '../../platform/dialogs';
import { expose } from '../../platform/operations';
import { returnToScreenBelow } from '../../shell/navigation/way';

declare module '../../platform/operations' {
  interface Operations {
    successFormSubmitDir_food: typeof successFormSubmitDir_food;
    alertDismissed_food: typeof alertDismissed_food;
  }
}

/** Tells that a review has arrived; its button leads back from the form. */
function successFormSubmitDir_food(): void {
  nativeAlert(text.your_review_successfuly_food, text.success_food, text.ok_food, alertDismissed_food);
  hideBusy();
}

function alertDismissed_food(): void {
  returnToScreenBelow();
  hideBusy();
}

expose({ successFormSubmitDir_food, alertDismissed_food });
