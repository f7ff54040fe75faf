import type { Content } from '../../../platform/markup';
import { aSecondAfter, drawSocial, openSocial } from '../frame/screens';
import { askJson, type Texts, textsIn, userId } from '../frame/service';

/** Each of the three pages asks for the member's settings afresh, and is drawn from those that it names. */
export const openSettingsPage = <Key extends string>(
  keys: readonly Key[],
  content: (settings: Texts<Key>) => Content,
): Promise<void> =>
  openSocial({
    load: async () => textsIn(await aSecondAfter(askJson('userProfileSettingJson', [userId()])), keys),
    draw: (settings) => drawSocial({}, content(settings)),
  });
