import { expose } from '../../platform/operations';
import { settings } from '../../platform/settings';
import { decipher, encipher } from './hexCipher';

declare module '../../platform/operations' {
  interface Operations {
    EncryptOrDecrypt: typeof EncryptOrDecrypt;
    ReturnHexDataWithSpace: typeof ReturnHexDataWithSpace;
  }
}

/** The cipher of the JSON user service. White space in what it makes doesn't count and isn't sent. */
function EncryptOrDecrypt(mode: 'encrypt' | 'decrypt', text: string): string {
  const { userServiceKey } = settings;
  if (!userServiceKey) {
    // The user only hears that the request failed.
    const error = new Error('The user service needs the setting userServiceKey');
    console.error(error.message);
    throw error;
  }
  return (mode === 'encrypt' ? encipher : decipher)(text, userServiceKey);
}

/** Brings a reply into the form that the cipher reads; this one reads replies as they come. */
const ReturnHexDataWithSpace = (reply: string): string => reply;

// A service with a cipher of its own puts both routines into the page before the runtime loads.
if (!('EncryptOrDecrypt' in globalThis)) expose({ EncryptOrDecrypt, ReturnHexDataWithSpace });
