import type { ScreenNavigation } from '../../core/module'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import type { Thing } from '../model/Thing'
import { listSharableMembers } from './isSharable'

/**
 * Opens the list of people a device is shared with, or the page that adds the first. A user without an account needs one first.
 */
export function openSharing(navigation: ScreenNavigation, thing: Thing): void {
  if (currentUserStore.isAnonyMousLogin) return navigation.push('PerfectUserInfoIntroduceScreen')
  if (thing.groupThing)
    return navigation.push('AddDeviceShareAccessScreen', { thing, deviceidList: listSharableMembers(thing) })
  const isShared = Boolean(thing.shareToUsers?.length)
  navigation.push(isShared ? 'ShareDeviceToUserListScreen' : 'AddDeviceShareAccessScreen', { thing })
}
