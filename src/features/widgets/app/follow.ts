import { compareStructural, reaction } from 'mobx'
import { HostConfigStore } from '../../../connectivity/region/HostConfigStore'
import { attempt } from '../../../core/launch/attempt'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { thingEvents } from '../../../things/model/thingEvents'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { otherHomes } from '../../../things/pushes/UpdateHandler'
import { sceneCompanions } from '../../../things/scenes/sceneCompanions'
import { allThings } from './allThings'
import { controllers, MySceneWidgetUtil, deviceControllers } from './controllers'
import { createDeviceInfo, createStatusInfo, createSummary, findStatusKind, getChannelIcons } from './records'

/** In ms. Changes of a device that come together are written once. */
const gatherTime = 50
/** In ms. Changes of the device list that come together are handled once. */
const settleTime = 500

/** All that any widget could show of a device. */
const describe = (thing: Thing) => {
  const { isSupportRemoteAppWidget, isSupportSingleAppWidget } = thing.template
  return [
    isSupportRemoteAppWidget && [createDeviceInfo(thing), getChannelIcons(thing)],
    isSupportSingleAppWidget && createSummary(thing),
    findStatusKind(thing) && createStatusInfo(thing),
  ]
}

/** Functions that stop following a device, by its id. */
const followed = new Map<string, () => void>()

/** Updates the widgets when this device changes. Each device has its own reaction, so that others needn't be checked. */
function followDevice(deviceid: string): () => void {
  // the list stored at the app's last start may be older than what a touch on the widget has switched
  const find = () => (ThingsStore.isFromLastStart ? undefined : allThings.find(deviceid))
  return reaction(
    () => {
      const thing = find()
      return thing && describe(thing)
    },
    () => {
      const thing = find()
      if (thing) for (const controller of deviceControllers) void controller.updateDevice(thing)
    },
    { equals: compareStructural, fireImmediately: true, delay: gatherTime },
  )
}

/** Follows exactly the devices that widgets show now. */
function followShown(): void {
  const shown = new Set(deviceControllers.flatMap(({ shownIds }) => shownIds))
  for (const [deviceid, stop] of followed)
    if (!shown.has(deviceid)) {
      stop()
      followed.delete(deviceid)
    }
  for (const deviceid of shown) if (!followed.has(deviceid)) followed.set(deviceid, followDevice(deviceid))
}
function followNothing(): void {
  for (const stop of followed.values()) stop()
  followed.clear()
}

/** Updates the widgets after the user, their token or the address of their cloud has changed. */
export async function updateLoginStatus(): Promise<void> {
  if (!currentUserStore.at) {
    followNothing()
    allThings.clear()
  }
  await Promise.all(controllers.map((controller) => controller.updateLoginStatus()))
  if (currentUserStore.at) followShown()
}

/** Updates the widgets after devices may have come or gone: on another phone, or with a change of home. */
export async function checkShown(): Promise<void> {
  if (!currentUserStore.at) return
  await Promise.all(deviceControllers.map((controller) => controller.init().then(() => controller.updateAll())))
  followShown()
}

let stopFollowing: (() => void) | undefined
/** Keeps the widgets up to date from now on. Returns a function that ends this. */
export const startFollowing = (): (() => void) => (stopFollowing ??= followAll())
function followAll(): () => void {
  otherHomes.find = (deviceid) => allThings.findElsewhere(deviceid)
  Object.assign(sceneCompanions, {
    updateScene: (scene) => MySceneWidgetUtil.updateScene(scene),
    deleteScene: (scene) => MySceneWidgetUtil.deleteScene(scene),
    updateLoginStatus: () => MySceneWidgetUtil.updateLoginStatus(),
  } satisfies Partial<typeof sceneCompanions>)
  const check = () => void attempt('widgets', checkShown)
  const stops = [
    reaction(
      () => [currentUserStore.at, currentUserStore.phoneNumber, currentUserStore.email, HostConfigStore.config.v2],
      () => void attempt('widgets', updateLoginStatus),
      { equals: compareStructural, fireImmediately: true },
    ),
    reaction(
      () =>
        allThings.hasCurrent && [homeStore.homeList.length, ...ThingsStore.thingsList.map(({ deviceid }) => deviceid)],
      (list, before) => {
        if (before) allThings.forgetPlaces() // another phone may have moved what is missing now
        if (list) check()
      },
      { equals: compareStructural, delay: settleTime },
    ),
    thingEvents.thingDeleted.listen((thing) => {
      for (const controller of deviceControllers) void controller.deleteDevice(thing)
    }),
    thingEvents.thingsMoved.listen(() => {
      allThings.forgetPlaces()
      check()
    }),
    followNothing,
  ]
  return () => {
    stopFollowing = undefined
    stops.forEach((stop) => stop())
  }
}
