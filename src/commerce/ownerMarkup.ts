import DOMPurify from 'dompurify';
import { CLEANING, type Markup, raw } from '../platform/markup';

const ARGUMENT = String.raw`\s*(?:'[^'\\]*'|"[^"\\]*"|\d+)\s*`;
const LINK_CALL = new RegExp(
  String.raw`^\s*(?:openTheWebsite|openEmail|openCall)\(${ARGUMENT}(?:,${ARGUMENT})*\)[\s;]*$`,
);

const purifier = DOMPurify();
purifier.addHook('uponSanitizeAttribute', (_, attribute) => {
  if (attribute.attrName === 'onclick' && LINK_CALL.test(attribute.attrValue)) attribute.forceKeepAttr = true;
});

/**
 * A description or a policy as the owner wrote it. It is cleaned like other people's markup, but a tap may still be one
 * call, with plain arguments, that opens a website, a mail or the dialler.
 */
export const ownerMarkup = (text: string): Markup => raw(purifier.sanitize(text, CLEANING));
