import type { Navigation } from '../../../services/navigation/navigation.ts';
import type { Household } from '../../member/household.ts';

/**
 * Opens the family's memberships, where a newly chosen one can be paid. Closes the calling page
 * below it. With `pages`, it also closes those below that one, such as the list of old memberships.
 */
export async function showFamilyMemberships(
  navigation: Pick<Navigation, 'push' | 'pop'>,
  memberInfo: readonly (Household | undefined)[],
  pages: number,
): Promise<void> {
  await navigation.push('MembershipPage', { memberInfo });
  await navigation.pop(pages);
}
