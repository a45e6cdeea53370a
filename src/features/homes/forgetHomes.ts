import { reaction, runInAction } from 'mobx'
import { forgetClosedNotices } from '../../connectivity/content/closedNotices'
import { homeStore } from '../../things/model/HomeStore'
import { homeSearchStore } from './homeTab/homeSearchStore'
import { tmpAllHomeThing } from './rooms/roomThings'

/** Closes the search when another home is opened. */
export const closeSearchWithHome = (): (() => void) =>
  reaction(
    () => homeStore.currentHome.id,
    () => homeSearchStore.setHomeSearchDevice(false),
  )

/** Deletes what is left of the user's homes, so that the next user doesn't find it. */
export function forgetHomes(): void {
  homeSearchStore.setHomeSearchDevice(false)
  forgetClosedNotices()
  runInAction(() => tmpAllHomeThing.clear())
}
