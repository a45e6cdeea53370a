import { compareShallow, reaction } from 'mobx'
import { silentHubs } from '../../core/config/lan'
import { LogUtil } from '../../core/log/LogUtil'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { requestDevice, unreached } from '../../native/lan'
import type { Device } from '../device'
import { WsManager } from '../socket/WsManager'
import { crateMdnsDeviceParams } from './crateMdnsDeviceParams'
import { findAddress } from './lanRoad'
import { lanWorld } from './lanWorld'
import { MdnsService } from './MdnsService'
import { mdnsPath } from './mdnsPath'

type Event = Parameters<typeof lanWorld.onMdnsServiceEvent>
type Tell = (...event: Event) => void

/** Who has gone without a word, with the record that the phone still has of it. */
const gone = new Map<string, string>()
const sign = ({ params: _, ...txt }: Record<string, unknown>): string => JSON.stringify(txt)

/** Any answer will do; one that takes its time has heard the question. */
async function isHere(thing: Device): Promise<boolean> {
  const service = MdnsService.getServiceByDeviceid(thing.deviceid)
  const address = service && findAddress(service)
  if (!address) return true // then nobody can be asked
  const body = crateMdnsDeviceParams(currentUserStore.apikey, service.txt?.encrypt, thing, {})
  const asked = requestDevice({ address, port: service.port, path: mdnsPath.LAN_GET_STATE, body })
  return asked.then(
    () => true,
    ({ code }: { code?: unknown }) => code !== unreached,
  )
}

async function check(thing: Device): Promise<void> {
  if (await isHere(thing)) return
  LogUtil.info('presence ', thing.deviceid, ' has gone without a word')
  const txt = MdnsService.getServiceByDeviceid(thing.deviceid)?.txt
  if (txt) gone.set(thing.deviceid, sign(txt))
  MdnsService.distrust(thing)
}

const isSilent = ({ online, mdns, template }: Device): boolean => !online && mdns && !template.isHue
/** What stands behind a hub is believed as long as the hub is there. */
function findHubs(): Device[] {
  const things = lanWorld.getThings()
  const ids = new Set(things.map(({ params }) => params['parentid']))
  return things.filter((thing) => ids.has(thing.deviceid) && thing.mdns && !(thing.online && WsManager.isReady))
}

/** Announced, but a question or a command has got no answer, and the cloud doesn't lead there either. */
function findLost(): Device[] {
  const names = Object.keys(MdnsService.getService()).join(' ')
  const isLost = ({ deviceid, mdns, online, template }: Device) =>
    !mdns && !template.isHue && !(online && WsManager.isReady) && names.includes(deviceid)
  return lanWorld.getThings().filter((thing) => isLost(thing) && lanWorld.isAllowed(thing))
}
/** It may have been the phone's own network, and the next search is far. */
async function lookAgain(thing: Device): Promise<void> {
  if ((await isHere(thing)) && !thing.mdns) MdnsService.updateDeviceMdnsStatus(thing)
}

/**
 * Who loses its power can't say goodbye, and the next search misses it only after a minute or two. So it is asked as soon
 * as the cloud has lost it, and a hub again and again while the cloud says nothing of it.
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
    for (const thing of findLost()) void lookAgain(thing)
  }, silentHubs)
  return () => {
    stop()
    clearInterval(again)
    gone.clear()
  }
}

/** An old record speaks for nobody who has gone: then the device itself is asked. */
export const withoutGone =
  (tell: Tell): Tell =>
  (kind, txt, name) => {
    const thing = lanWorld.getThings().find(({ deviceid }) => gone.has(deviceid) && name.includes(deviceid))
    if (!thing || kind === 'remove') return tell(kind, txt, name)
    const goOn = () => {
      gone.delete(thing.deviceid)
      tell(kind, txt, name)
    }
    if (gone.get(thing.deviceid) !== sign(txt)) return goOn()
    void isHere(thing).then((is) => is && goOn())
  }
