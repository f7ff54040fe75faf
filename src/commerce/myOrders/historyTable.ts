import type { Content, Markup } from '../../platform/markup';
import type { Button } from '../../ui';
import type { CustomerModule } from '../account/customerModule';
import type { OrderedItem, PastOrder } from './pastOrders';

export interface OrderSection {
  heading: string;
  lines: Content;
}

/** What differs between the order histories of the modules. */
export interface OrderHistory {
  module: CustomerModule;
  title(): string;
  /** The customer's id at the service, where it isn't simply the stored one. Users of Facebook have none. */
  userId?(): string;
  listMethod: string;
  itemsMethod: string;
  /** The operations that fetch and draw the two documents. */
  listArrived(address: string): unknown;
  itemsArrived(address: string): unknown;
  /** In place of a list without orders, and of an order without items. */
  noOrders(): Markup;
  noItems(): Markup;
  /** Stands after the order's id. */
  note(order: PastOrder): string;
  sections(order: PastOrder): OrderSection[];
  itemLines(item: OrderedItem): Content;
  itemButtons(item: OrderedItem): Button[];
}
