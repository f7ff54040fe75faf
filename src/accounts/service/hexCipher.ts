import { gcm } from '@noble/ciphers/aes.js';
import { bytesToHex, hexToBytes, managedNonce } from '@noble/ciphers/utils.js';

/**
 * The cipher that the app shares with the JSON user service: AES-256-GCM. A text travels as hex digits: 12 random
 * bytes, the enciphered UTF-8 text, the 16 bytes of its seal. The key is 64 hex digits.
 */
const cipher = managedNonce(gcm);

export const encipher = (text: string, key: string): string =>
  bytesToHex(cipher(hexToBytes(key)).encrypt(new TextEncoder().encode(text)));

/** Fails for a text that was made with another key or changed on its way. */
export const decipher = (digits: string, key: string): string =>
  new TextDecoder().decode(cipher(hexToBytes(key)).decrypt(hexToBytes(digits)));
