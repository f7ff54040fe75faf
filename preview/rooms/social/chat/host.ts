/*
 * Shows the chat type and user in a viewer instead of starting a real chat app.
 */
import type { StandInHost } from '../../../host';
import { note } from '../../../host/phoneApps';
import { openViewer } from '../../../host/viewers';

export function install(host: StandInHost): void {
  host.methods.openChat = (type: string, user: string) =>
    openViewer('Chat app', note('Opening', `${type} ${user}`));
}
