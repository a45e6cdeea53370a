import type { TextKey } from '../../core/texts/I18n'
import { homeStore, ownHome } from './HomeStore'

/**
 * Whether the user may change what a home has for all its members: its rooms, scenes, rules and pages. Pages ask this before they
 * offer a change, and the functions that write such a record ask again. Settings of a single user don't need it.
 */
export function mayChangeHome(homeId = homeStore.currentHome.id): boolean {
  const { currentHome, homeList } = homeStore
  const home = homeId === currentHome.id ? currentHome : homeList.find(({ id }) => id === homeId)
  return home?.familyType === ownHome
}

/** The refusal to show to guests of the home; undefined for its owner. To be used as a record's `check`. */
export const refuseGuests = (homeId?: string): TextKey | undefined =>
  mayChangeHome(homeId) ? undefined : 'ONLY_HOST_OPERATE'
