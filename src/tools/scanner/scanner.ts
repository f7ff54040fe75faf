/** The host owns the scanner, and hands every scan to one callback, whichever screen asked for it. */
import { byId } from '../../platform/elements';
import { toaster } from '../../platform/host';
import { expose } from '../../platform/operations';
import { session } from '../../platform/stores';
import { showScanResult } from './scanResult';
import { ValidUrl } from './ValidUrl';

declare module '../../platform/operations' {
  interface Operations {
    barcodeScanner: typeof barcodeScanner;
    getBarCodeText: typeof getBarCodeText;
    barcode_view: typeof barcode_view;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    /** Starts the scanner, which answers through `getBarCodeText`. */
    callBarCodeReader(): void;
  }
}

declare module '../../platform/stores' {
  interface SessionKeys {
    /** "true" while the next scan belongs to the points card. `fromLoyalty` says the same for a stamp card. */
    memberfromLoyalty: string;
    /** "true" until a stamp card has taken the scanned `codeValue` in place of a typed code. */
    FromScaner: string;
    codeValue: string;
    /** The last scanned text that was an address. */
    barcodeURL: string;
  }
}

export function barcodeScanner(): void {
  // A card leaves its mark when it is shown and when its scan is cancelled; this scan is none of its business.
  for (const mark of ['memberfromLoyalty', 'fromLoyalty'] as const) session.remove(mark);
  toaster.callBarCodeReader();
}

export function getBarCodeText(text: string, format: string): void {
  const isAddress = ValidUrl(text);
  if (isAddress) session.set('barcodeURL', text);
  barcode_view(text, format, isAddress ? 'true' : 'false');
}

/** A card that waits for a scan gets it, once, also when its code field is gone. Any other scan is shown. */
function barcode_view(text: string, format: string, isURL: 'true' | 'false'): void {
  if (session.get('memberfromLoyalty') === 'true') {
    session.remove('memberfromLoyalty');
    enterCode(text, 'StampTxtFldMember', 'stampCardBtnMember');
  } else if (session.get('fromLoyalty') === 'true') {
    session.remove('fromLoyalty');
    // A scan that no button takes would stand in for the next code that is typed.
    if (!enterCode(text, 'StampTxtFld', 'stampCardBtn')) return;
    session.set('FromScaner', 'true');
    session.set('codeValue', text);
  } else showScanResult(text, format, isURL === 'true');
}

/** Answers whether a code block is there to take it. One that was left would draw its card over the next screen. */
function enterCode(code: string, fieldId: string, buttonId: string): boolean {
  const [field, submit] = [byId<HTMLInputElement>(fieldId), byId<HTMLButtonElement>(buttonId)];
  if (!field || !submit?.closest('.page.shown') || submit.disabled) return false;
  field.value = code;
  setTimeout(() => submit.click(), 10);
  return true;
}

expose({ barcodeScanner, getBarCodeText, barcode_view });
