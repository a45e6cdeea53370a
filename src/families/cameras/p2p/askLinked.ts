import { linkedStatus, SYConnectManager } from '../../../connectivity/cameras/SYConnectManager'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { stateOf } from '../../../things/protocol/stateOf'
import { cameraRead } from '../shared/cameraCalls'
import { IOT_CAMERA_PROTOCOL } from './protocol'
import { readCamera } from './readCamera'

const timeouts = { check: 3000, connect: 10_000 }

/** Finds the home's camera by the id of its direct link. */
export const findByLink = (did: string): Thing | undefined =>
  did ? ThingsStore.getDevices().find((thing) => stateOf(thing, IOT_CAMERA_PROTOCOL)?.did === did) : undefined

const isLinked = (did: string): Promise<boolean> =>
  cameraRead(async () => SYConnectManager.checkIsP2PConnect(did), timeouts.check).then(
    (status) => Number.parseInt(String(status), 10) === linkedStatus,
    () => false,
  )

/** Links that are being restored, by `did`. */
const reconnecting = new Map<string, Promise<boolean>>()
/** Restores a camera's direct link, once for all calls meanwhile. True when it is up again. */
function relink(did: string): Promise<boolean> {
  const work = reconnecting.get(did) ?? reconnect(did).finally(() => reconnecting.delete(did))
  reconnecting.set(did, work)
  return work
}
/** Connects to the camera and waits until its direct link is up. */
async function reconnect(did: string): Promise<boolean> {
  const camera = findByLink(did)
  const { link, isOnline, sharpness } = camera ? readCamera(camera) : {}
  if (!link || !isOnline) return false
  let stop = () => {}
  const isUp = new Promise<true>((done) => {
    const { IOT_CAMERA_CONNECT_STATUS_CHANGE } = AppEventEmitter.EVENT
    const listener = AppEventEmitter.addListener(IOT_CAMERA_CONNECT_STATUS_CHANGE, ({ host_did, host_status }) => {
      if (host_did === did && Number(host_status) === linkedStatus) done(true)
    })
    stop = () => listener.remove()
  })
  SYConnectManager.connect({ ...link, sharpness: sharpness ? '1' : '0' })
  const isBack = await cameraRead(() => isUp, timeouts.connect).catch(() => isLinked(did))
  stop()
  return isBack
}

/** Asks a camera something on a page without its picture. Restores the direct link first if it is gone. */
export async function askLinked<T>(did: string, ask: () => Promise<T>): Promise<T> {
  if (!netWorkStore.network.isNetConnected) throw new Error('no network') // don't wait for the camera
  if (!(await isLinked(did)) && !(await relink(did))) throw new Error('not connected')
  return ask()
}
