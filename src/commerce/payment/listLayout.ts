/** Switches for payment layouts that an owner's own markup may still draw: a list of choices, and plain tab bars. */
import { hideBusy } from '../../platform/busy';
import { all, byId, hide } from '../../platform/elements';
import { expose } from '../../platform/operations';
import { laterHere } from '../../platform/visits';

/**
 * Each key becomes an operation of that name. `choice` is the id of the input to tick, `block` the
 * id of the panel that belongs to it.
 */
const TOGGLES = {
  OrderNow: { choice: 'Paycashatthedoor', block: 'cash_delivery' },
  paymentnow: { choice: 'Paywithacreditcard', block: 'paypal' },
  pickupNow: { choice: 'payment_Type_pickUp', block: 'pickUp' },
  OrderNowPayu: { choice: 'payuExpress', block: 'payu_express' },
  OrderNowPaypal: { choice: 'paypalExpress', block: 'paypal_express' },
  OrderNowPhone: { choice: 'paypalPhone', block: 'paypal_phone' },
};

declare module '../../platform/operations' {
  interface Operations extends Record<keyof typeof TOGGLES, () => void> {
    tabsClick: typeof tabsClick;
    payNowCall: typeof payNowCall;
  }
}

/**
 * `paymentnow`, for example, ticks `Paywithacreditcard`, shows `paypal` and hides the other five
 * blocks. If the markup lacks the input, the blocks stay as they are.
 */
function choose(chosen: { choice: string; block: string }): void {
  const choice = byId<HTMLInputElement>(chosen.choice);
  if (!choice) return;
  choice.checked = true;
  for (const { block } of Object.values(TOGGLES))
    byId(block)?.toggleAttribute('hidden', block !== chosen.block);
}

/** Makes a bar's links switch the panels within the element that its attribute `dir` names. */
function tabsClick(bar: HTMLElement): void {
  const tabs = all('a', bar);
  const panels = byId(bar.getAttribute('dir') || 'none');
  // Tabs and panels are paired by position alone, so the markup must list both in the same order.
  const open = (position: number) => {
    for (const [i, tab] of tabs.entries()) tab.classList.toggle('active', i === position);
    for (const [i, panel] of (panels ? all('.tabs-view', panels) : []).entries())
      panel.hidden = i !== position;
    // As the result of a click handler, false keeps the link from being followed.
    return false;
  };
  // Assigned rather than added, so running `tabsClick` again on a bar replaces the handlers
  // instead of stacking them.
  for (const [i, tab] of tabs.entries()) tab.onclick = () => open(i);
  open(0);
}

function payNowCall(): void {
  for (const bar of all('.tabs-click')) tabsClick(bar);
  hideBusy();
  laterHere(() => hide('payBtn'), 100);
}

// Built from the same table as the `Operations` types above, so a new entry in `TOGGLES` is
// declared and exposed together.
expose({
  ...Object.fromEntries(Object.entries(TOGGLES).map(([name, toggle]) => [name, () => choose(toggle)])),
  tabsClick,
  payNowCall,
});
