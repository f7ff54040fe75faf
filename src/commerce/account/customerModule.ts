import type { Markup } from '../../platform/markup';
import type { ContainerNumber } from '../../shell/navigation/screens';
import type { CommerceService } from '../service';

/** What the customer's screens need of the module that they stand in. */
export interface CustomerModule {
  word: 'food' | 'ecom';
  service: CommerceService;
  /** Below the module's header bar. The number of the holder is that of the level. */
  show(screen: Markup, holder: ContainerNumber, level: number): void;
  /** The first step of whatever the module's menu opens. */
  closeMenu(): void;
}
