import { elementsIn, textIn } from '../platform/definition';

/** A link as the app owner entered it. */
export interface LinkRow {
  /** An image address when it has a dot, else a class of the icon font. */
  icon: string;
  label: string;
  address: string;
}

export type RowReader = (section: Element | null) => LinkRow[];

/** Reads a row element for each link. */
export function rowsOf(row: string, icon: string, label: string, address = ''): RowReader {
  return (section) =>
    elementsIn(section, row).map((element) => ({
      icon: textIn(element, icon),
      label: textIn(element, label),
      address: textIn(element, address),
    }));
}

/** Reads a comma list of keys, and three elements named after each key. */
export function keysOf(list: string): RowReader {
  return (section) =>
    textIn(section, list)
      .split(',')
      .map((key) => ({
        icon: textIn(section, `${key}ImageCss`),
        label: textIn(section, `${key}Name`),
        address: textIn(section, `${key}Url`),
      }));
}

const NETWORKS = ['facebook', 'twitter', 'linkedin', 'google', 'youtube', 'instagram', 'pinterest'];
/** Shorter texts are leftovers of an unset address. */
const SHORTEST_ADDRESS = 6;

/** Reads the owner's profiles, network by network. */
export const socialProfiles: RowReader = (section) =>
  NETWORKS.flatMap((network) =>
    rowsOf(`${network}Row`, `${network}_icon`, `${network}_name`, network)(section),
  ).filter(({ address }) => address.length >= SHORTEST_ADDRESS);
