import type { Markup } from '../../platform/markup';
import type { Opening } from '../../shell/appendHtml';
import type { CommerceService } from '../service';

/** What the customer's screens need of the module that they stand in. */
export interface CustomerModule {
  word: 'food' | 'ecom';
  service: CommerceService;
  /** Below the module's header bar. */
  show(screen: Markup, opening?: Opening): void;
  /** The first step of whatever the module's menu opens. */
  closeMenu(): void;
}
