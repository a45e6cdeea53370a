import { reaction, runInAction } from 'mobx'
import { forgetClosedNotices } from '../../connectivity/content/closedNotices'
import { homeStore } from '../../things/model/HomeStore'
import { homeSearchStore } from './homeTab/homeSearchStore'
import { tmpAllHomeThing } from './rooms/roomThings'

/** A search belongs to its home, and so to its user: in another one it has nothing to find. */
export const closeSearchWithHome = (): (() => void) =>
  reaction(
    () => homeStore.currentHome.id,
    () => homeSearchStore.setHomeSearchDevice(false),
  )

/** Nothing of the user's homes is left for the next one. */
export function forgetHomes(): void {
  homeSearchStore.setHomeSearchDevice(false)
  forgetClosedNotices()
  runInAction(() => tmpAllHomeThing.clear())
}
