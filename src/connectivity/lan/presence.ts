import { compareShallow, reaction } from 'mobx'
import { hubCheckInterval } from '../../core/config/lan'
import { LogUtil } from '../../core/log/LogUtil'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { requestDevice, unreached } from '../../native/lan'
import type { Device } from '../device'
import { WsManager } from '../socket/WsManager'
import { crateMdnsDeviceParams } from './crateMdnsDeviceParams'
import { findAddress } from './lanTransport'
import { lanWorld } from './lanWorld'
import { MdnsService } from './MdnsService'
import { mdnsPath } from './mdnsPath'

type MdnsHandler = typeof lanWorld.onMdnsServiceEvent

/** Whether the device can be reached at its address. Any answer will do, also one that is late. */
async function isHere(thing: Device): Promise<boolean> {
  const service = MdnsService.getServiceByDeviceid(thing.deviceid)
  const address = service && findAddress(service)
  if (!address) return true // then it can't be asked
  const body = crateMdnsDeviceParams(currentUserStore.apikey, service.txt?.encrypt, thing, {})
  const asked = requestDevice({ address, port: service.port, path: mdnsPath.LAN_GET_STATE, body })
  return asked.then(
    () => true,
    ({ code }: { code?: unknown }) => code !== unreached,
  )
}

/** Marks a device as gone from the local network if it doesn't answer. */
async function check(thing: Device): Promise<void> {
  if (await isHere(thing)) return
  LogUtil.info('presence ', thing.deviceid, ' has gone without a word')
  MdnsService.distrust(thing)
}

/** Whether the cloud has lost the device, while it still counts as being on the local network. */
const isSilent = ({ online, mdns, template }: Device): boolean => !online && mdns && !template.isHue
/** Hubs that only the local network reaches now: their sub-devices count as reachable as long as the hub is. */
function findHubs(): Device[] {
  const things = lanWorld.getThings()
  const ids = new Set(things.map(({ params }) => params['parentid']))
  return things.filter((thing) => ids.has(thing.deviceid) && thing.mdns && !(thing.online && WsManager.isReady))
}

/**
 * Notices quickly that a device has lost its power. Each device is asked on the local network as soon as the cloud has lost
 * it, and a hub every 15 s while the cloud doesn't reach it. Returns a function that stops this.
 */
export function watchPresence(): () => void {
  const stop = reaction(
    () => lanWorld.getThings().filter(isSilent),
    (things, before = []) => {
      for (const thing of things) if (!before.some(({ deviceid }) => deviceid === thing.deviceid)) void check(thing)
    },
    { fireImmediately: true, equals: compareShallow },
  )
  const again = setInterval(() => {
    for (const hub of findHubs()) void check(hub)
  }, hubCheckInterval)
  return () => {
    stop()
    clearInterval(again)
  }
}

/** Wraps a handler of mDNS events, and leaves out records of devices that don't answer any more. */
export const onlyIfHere =
  (handle: MdnsHandler): MdnsHandler =>
  (kind, txt, name) => {
    const thing = lanWorld.getThings().find(({ deviceid }) => name.includes(deviceid))
    const isNear = !thing || thing.mdns || (thing.online && WsManager.isReady)
    if (kind === 'remove' || isNear) return handle(kind, txt, name)
    void isHere(thing).then((is) => is && handle(kind, txt, name))
  }
