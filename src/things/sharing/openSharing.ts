import type { ScreenNavigation } from '../../core/module'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import type { Thing } from '../model/Thing'

/** Leads to whom a device is lent, or to the first of them. Guests say first who they are. */
export function openSharing(navigation: ScreenNavigation, thing: Thing): void {
  if (currentUserStore.isAnonyMousLogin) return navigation.push('PerfectUserInfoIntroduceScreen')
  const isShared = Boolean(thing.shareToUsers?.length)
  navigation.push(isShared ? 'ShareDeviceToUserListScreen' : 'AddDeviceShareAccessScreen', { thing })
}
