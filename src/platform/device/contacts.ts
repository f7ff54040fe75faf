import { hostPlugin } from '../host';

interface Contact {
  name: string;
  /** The phone numbers as the user keeps them, in their order. */
  phones: string[];
}

interface ContactBook {
  select(parts: string[]): Promise<{ name: string[]; tel: string[] }[]>;
}

/** Lets the user choose one contact of the phone; a choice that is left is a failure. Most web views leave it to the host. */
export async function pickContact(): Promise<Contact> {
  const book = (navigator as { contacts?: ContactBook }).contacts;
  if (!book)
    return new Promise((resolve, reject) => hostPlugin('Contacts', 'pick', [], resolve as never, reject));
  const [chosen] = await book.select(['name', 'tel']);
  if (!chosen) throw new Error('No contact was chosen');
  return { name: chosen.name[0] ?? '', phones: chosen.tel };
}
