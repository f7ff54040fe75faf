import { keepMember } from '../../../accounts/sessionKeys';
import { byId } from '../../../platform/elements';
import { keptText } from '../../../platform/stores';

/** A member knows his own posts by the name on them, and may delete those. Keyboards add a blank to a suggested name. */
export const isOwnName = (name: string): boolean =>
  name !== '' && name.trim() === keptText('sNUserName').trim();

/** Call it when the name in that field is sent. The answer is for the service's yes: the member goes by the new name. */
export function renaming(fieldId: string): () => void {
  const field = byId<HTMLInputElement>(fieldId);
  const [member, name] = [keptText('userid'), field?.value ?? ''];
  // Profile and account may name him differently, and only one of the two stands on the posts.
  const isOnPosts = isOwnName(field?.defaultValue ?? '');
  return () => {
    if (!field || !isOnPosts || keptText('userid') !== member) return;
    field.defaultValue = name;
    keepMember(member, name);
  };
}
