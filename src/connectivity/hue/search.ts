import { AppEventEmitter } from '../../core/events/AppEventEmitter'
import { LogUtil } from '../../core/log/LogUtil'
import type { Device } from '../device'
import { lanWorld } from '../lan/lanWorld'
import { MdnsService } from '../lan/MdnsService'
import { HueBridgeLocal } from './HueBridgeLocal'
import { stopStateScheduler } from './poller'

/** A Hue bridge that has appeared on the local network, or has gone from it. */
interface FoundBridge {
  rawBridge: { id?: string; internalipaddress?: string }
  isDelete: boolean
}

let listener: { remove(): void } | undefined

const getLights = (): Device[] => lanWorld.getThings().filter(({ template }) => template.isHue)

/** Updates the lights of a bridge that was found or has gone. */
function updateLights({ rawBridge, isDelete }: FoundBridge): void {
  const { internalipaddress: ip } = rawBridge
  const id = rawBridge.id?.toLowerCase()
  if (!id) return
  const lights = getLights().filter((light) => light.protocol.bridgeId?.toLowerCase() === id)
  const isKnown = HueBridgeLocal.getBridgeIP(id) === ip && lights.every(({ mdns }) => mdns)
  if (!isDelete && (!ip || isKnown)) return
  LogUtil.info('hue bridge ', id, isDelete ? ' is gone' : ' is at ', isDelete ? '' : ip)
  HueBridgeLocal.changeBridgeMap(({ [id]: old, ...others }) =>
    isDelete ? others : { ...others, [id]: { devices: {}, ...old, ip } },
  )
  for (const { protocol } of lights)
    if (isDelete) protocol.loseBridge?.()
    else void protocol.getResource?.()
}

/** From now on updates the lights of each bridge that is found or lost, until `endHueSearching`. */
export function startHueSearching(): void {
  listener ??= AppEventEmitter.addListener('foundHueBridge', updateLights)
}
export function endHueSearching(): void {
  listener?.remove()
  listener = undefined
}

/** Finds the bridges of a home's Hue lights. Call it after each load of a home. */
export function restartHueSearch(): void {
  endHueSearching()
  const lights = getLights()
  if (!lights.length) return stopHue()
  startHueSearching()
  MdnsService.announceBridges()
  for (const light of lights) void light.protocol.getResource?.()
}

/** Ends all contact with Hue bridges, and forgets them. */
export function stopHue(): void {
  endHueSearching()
  stopStateScheduler()
  HueBridgeLocal.clear()
}
