import type { TextKey } from '../../core/texts/I18n'
import { homeStore, ownHome } from './HomeStore'

/**
 * Whether the user may change what a home keeps for all its members: its rooms, scenes, rules and pages. Pages ask before they offer
 * it, and whatever writes such a record asks once more. What people arrange for themselves is theirs.
 */
export function mayChangeHome(homeId = homeStore.currentHome.id): boolean {
  const { currentHome, homeList } = homeStore
  const home = homeId === currentHome.id ? currentHome : homeList.find(({ id }) => id === homeId)
  return home?.familyType === ownHome
}

/** What guests are told, as a check of the record. */
export const refuseGuests = (homeId?: string): TextKey | undefined =>
  mayChangeHome(homeId) ? undefined : 'ONLY_HOST_OPERATE'
