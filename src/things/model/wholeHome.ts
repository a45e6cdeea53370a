import { when } from 'mobx'
import { maxWaitForHome } from '../../connectivity/operator/groupCommand'
import { WsManager } from '../../connectivity/socket/WsManager'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { LoadingUtil } from '../../ui/toasts/LoadingUtil'
import { toast } from '../../ui/toasts/ToastUtil'
import type { GroupEntity } from './GroupEntity'
import { homeStore } from './HomeStore'
import type { Thing } from './Thing'
import { ThingsStore } from './ThingsStore'

declare const all: unique symbol
/**
 * All things of a home, as the cloud lists them. `ThingsStore.thingsList` is only for showing: it may be the list of the last
 * start, or the first pages of a large home. Functions that count, store, switch or delete "all" things take a `WholeHome`,
 * which only this file creates. Stored ids of missing devices must be kept.
 */
export type WholeHome = readonly Thing[] & { readonly [all]: true }

/** All things of the current home; undefined while some may be missing. For observers. */
export const wholeHome = (): WholeHome | undefined =>
  ThingsStore.isKnownWhole ? (ThingsStore.thingsList as readonly Thing[] as WholeHome) : undefined

/** Waits until enough of the home is loaded; false if that takes too long, or the user leaves the home or signs out. */
async function awaitHome(isEnough: () => boolean): Promise<boolean> {
  const { userId } = currentUserStore
  const { id } = homeStore.currentHome
  const hasLeft = () => currentUserStore.userId !== userId || homeStore.currentHome.id !== id
  await when(() => isEnough() || hasLeft(), { timeout: maxWaitForHome }).catch(() => undefined)
  return !hasLeft() && isEnough()
}

/** Waits for all things of the current home; undefined if they don't come in time, or the user leaves the home or signs out. */
export const awaitWholeHome = async (): Promise<WholeHome | undefined> =>
  (await awaitHome(() => ThingsStore.isKnownWhole)) ? wholeHome() : undefined

/**
 * All things of the current home, for a press that needs them. Covers the page while they load. Undefined if the user goes on
 * without waiting, or if they don't come in time, which the user is told.
 */
export async function requireWholeHome(): Promise<WholeHome | undefined> {
  if (ThingsStore.isKnownWhole) return wholeHome()
  const loading = awaitWholeHome()
  if (!(await LoadingUtil.during(loading))) return undefined
  const home = await loading
  if (!home) toast('HOME_PARTLY_LOADED')
  return home
}

/**
 * Waits until all members of a group are loaded; undefined if that takes too long. Groups of other homes always have them.
 * Without a connection to the cloud the stored members are used, so that a group still works over the home network.
 */
export async function awaitMembers(group: GroupEntity): Promise<GroupEntity | undefined> {
  const find = () => ThingsStore.findDeviceEntityByGroupId(group.groupId)
  const isEnough = () => ThingsStore.isKnownWhole || (ThingsStore.isShownWhole && WsManager.connection === 'lost')
  if (!find() || isEnough()) return group
  return (await awaitHome(isEnough)) ? (find() ?? group) : undefined
}
