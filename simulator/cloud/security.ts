import { isTriggerReport } from '../devices/watch'
import { type Answer, type Call, type CloudFile, ok, refuse } from '../http/Api'
import type { Params, SimThing } from '../world/types'
import type { Change, World } from '../world/World'
import { storeRule, switchRule } from './cameraRules'
import { isOlder } from './histories'
import { getMessageBook } from './messages'

// Security modes of hubs. The cloud stores them and sounds the alarm.

const hour = 3_600_000
const modeNames = ['Home', 'Away', 'Night']

/** The scene in which the cloud stores a hub's security modes. */
const getScene = ({ itemData }: SimThing): Params | undefined => itemData['deviceFeature']?.[0]

/** Sets the security mode of a hub; 0 disarms it. */
export function arm(hub: SimThing, place: number): void {
  const scene = getScene(hub)
  if (scene) scene['trigger'].current = place
}

/** The alarms of each hub. */
const logs = new WeakMap<SimThing, Params[]>()
/** The alarms of a hub in the last weeks, the newest first. */
function getLog(hub: SimThing, now: number): Params[] {
  if (!logs.has(hub)) {
    const names = ['Back door', 'Cellar window', 'Stairs movement']
    const make = (_: unknown, place: number) => ({
      ts: now - (place + 2) * 9 * hour,
      data: { defencesModeName: modeNames[1 + (place % 2)], deviceName: names[place % 3] },
    })
    logs.set(hub, Array.from({ length: 40 }, make))
  }
  return logs.get(hub)!
}

/** Raises an alarm if a sensor of the armed mode reports something. */
function raiseAlarm(world: World, { thing, params, userAgent }: Change): void {
  const hub = userAgent === 'device' ? world.findThing(thing.itemData['params']?.parentid) : undefined
  const scene = hub && getScene(hub)
  const place: number = scene?.['trigger'].current ?? 0
  if (!hub || !place) return
  const tag = `defences_${place}`
  const { name, sensors, notify } = scene!['trigger'][tag]
  const now = world.clock.now()
  const { deviceid } = thing.itemData
  if (!isTriggerReport(thing, params) || !sensors.some((one: Params) => one['deviceid'] === deviceid)) return
  const data = { defencesModeName: name || modeNames[place - 1], deviceName: thing.itemData['name'] }
  getLog(hub, now).unshift({ ts: now, data })
  world.report(hub, { buzzerAlarm: scene!['operation'][tag]?.[0]?.buzzerAlarm })
  if (!notify) return
  const { name: title, family } = hub.itemData
  for (const account of world.accounts.filter((one) => world.mayUse(one, hub)))
    getMessageBook(world).add(account, {
      messageType: 'alarm',
      title,
      text: `${data.deviceName}: alarm`,
      icon: 'deviceIcon',
      action: 'deviceDetail',
      deviceid: hub.itemData['deviceid'],
      familyid: family.familyid,
    })
}

/** Whether a device is a hub with security modes. The same requests are used for the scenes of cameras. */
const isSecurityHub = ({ itemData }: SimThing): boolean => itemData['extra']?.uiid === 168

/** Answers the app's requests about the security modes and alarms of hubs, and about the scenes of cameras. */
const security: CloudFile = (api) => {
  api.world.listen((event, change: Change) => event === 'change' && raiseAlarm(api.world, change))
  /** Wraps a request's handler: passes it the hub or camera that `find` returns, if the user may use it. */
  const withHub =
    (find: (call: Call) => SimThing | undefined, work: (hub: SimThing, call: Call) => Answer) =>
    (call: Call): Answer => {
      const hub = find(call)
      return hub && call.world.mayUse(call.account, hub) ? work(hub, call) : refuse(405, 'no such hub')
    }
  const findByScene = ({ world, fields }: Call) =>
    fields['sceneId'] && world.things.find((thing) => getScene(thing)?.['sceneId'] === fields['sceneId'])

  // Stores the scene behind a hub’s security modes, or the one that makes a camera film.
  api.on(
    'POST',
    'SMART_SCENE_V2_DEVICE_FEATURE',
    withHub(
      ({ world, fields }) => world.findThing(fields['deviceid']),
      (hub, { world, fields }) => {
        if (!isSecurityHub(hub)) return ok(storeRule(world, hub, fields))
        const { trigger, operation } = fields
        const scene = getScene(hub) ?? { sceneId: world.createId(), trigger: { current: 0 }, operation: {} }
        Object.assign(scene['trigger'], trigger)
        Object.assign(scene['operation'], operation)
        hub.itemData['deviceFeature'] = [scene]
        return ok(scene)
      },
    ),
  )
  // Chooses a hub’s security mode, or turns a camera’s scene on or off.
  api.on(
    'POST',
    'SMART_SCENE_V2_DEVICE_FEATURE_EXECUTE',
    withHub(findByScene, (hub, { fields: { info } }) => {
      if (!isSecurityHub(hub)) return ok(switchRule(hub, info.disable))
      arm(hub, info.status ? info.defencesIndex : 0)
      return ok(getScene(hub))
    }),
  )
  // Returns a hub’s security log.
  api.on('POST', 'SMART_SCENE_V2_DEVICE_FEATURE_HISTORY', (call) => {
    const hub = findByScene(call)
    const { from, num = 15 } = call.fields
    const all = hub ? getLog(hub, call.world.clock.now()) : []
    return ok({ histories: all.filter(({ ts }) => isOlder(ts, from)).slice(0, Number(num)) })
  })
}

export default security
