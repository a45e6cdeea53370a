/*
 * Turns each thermostat of a wall panel into pairs of scenes, one that switches its devices on and
 * one that switches them off. The pairs are built at the start from the panels' `temp_control`;
 * requests then list, add, change or delete scenes in the same book. While a thermostat's device
 * runs, a timer shifts the temperature that the room's sensor reports, and such reports are what
 * the scenes' conditions test. Targets and plans are held twice, in the scenes and in the panel's
 * state, so `updateTemp` and `deletePlan` deal with both.
 */
import { readReading, toReport } from '../devices/readings'
import { type Answer, type Call, type CloudFile, ok, refuse } from '../http/Api'
import { panelCommands } from '../panel/commands'
import { ofWorld } from '../world/ofWorld'
import type { Account, Params, SimThing } from '../world/types'
import type { World } from '../world/World'
import { SceneBook } from './scenes'

/** The scenes with which large wall panels keep rooms at their temperatures. The app's lists of scenes leave them out. */
export const getPanelBook = ofWorld((world) => new SceneBook(world))
/** Lists the scenes of all wall panels, or of one. */
export const getPanelScenes = (world: World, deviceid?: string): Params[] =>
  getPanelBook(world).scenes.filter(({ associatedDevice }) => !deviceid || associatedDevice.deviceid === deviceid)
/** Returns the thermostat that a scene belongs to. */
const getThermostat = ({ associatedDevice }: Params): Params => associatedDevice.params

const getThermostats = ({ itemData }: SimThing): Params[] => itemData['params'].temp_control ?? []
const isPanel = ({ itemData }: SimThing): boolean => itemData['extra']?.uiid === 195
/**
 * Covers devices with a single `switch` and those with a list of `switches`, where one channel
 * that is on is enough. A missing device counts as off.
 */
const isOn = (thing?: SimThing): boolean => {
  const { switch: word, switches = [] } = thing?.itemData['params'] ?? {}
  return word === 'on' || switches.some((one: Params) => one['switch'] === 'on')
}

function addScene(world: World, panel: SimThing, scene: Params): void {
  const home = world.homes.find(({ id }) => id === panel.itemData['family'].familyid)!
  getPanelBook(world).add(home, scene)
}
function removeScenes(world: World, isGone: (scene: Params) => boolean): void {
  const { scenes } = getPanelBook(world)
  // The book's own array is refilled in place, as a new array would not reach the book. The filter
  // runs before `splice` empties the list, so `isGone` can still look scenes up in the book.
  scenes.splice(0, Infinity, ...scenes.filter((scene) => !isGone(scene)))
}

/** Lets a sensor report its temperature again, so that a thermostat that was just turned on acts at once. */
const repeatReport = (world: World, id: string, change = 0): void => {
  const sensor = world.findThing(id)
  const reading = sensor ? readReading(sensor, 'temperature') : NaN
  // A missing sensor gives NaN and is skipped here, so the assertions on `sensor` hold.
  if (!Number.isNaN(reading)) world.report(sensor!, toReport(sensor!, { temperature: reading + change }))
}
/** Lets the sensors of these scenes report again. */
function repeatReports(world: World, scenes: readonly Params[]): void {
  // Both scenes of a pair name the same sensor, and the set makes it report just once. Each scene
  // passed in must carry `sourceInfo`.
  const sensors = new Set(scenes.map((scene) => getThermostat(scene)['sourceInfo'].deviceid as string))
  world.clock.after(300, () => sensors.forEach((id) => repeatReport(world, id)))
}
/** Changes the temperature of rooms that are heated or cooled now. */
function changeRooms(world: World): void {
  // Rooms whose devices are all off keep their temperature. `trigger` is the id of the
  // thermostat's sensor.
  for (const { trigger, operations = [], type } of world.things.filter(isPanel).flatMap(getThermostats))
    if (operations.some((id: string) => isOn(world.findThing(id))))
      repeatReport(world, trigger, type === 'heat' ? 0.3 : -0.3)
}

const everyDay = [1, 2, 3, 4, 5, 6, 7]
/** Adds the two scenes that switch a thermostat, or one of its plans, on and off, as apps make them. */
export function addScenePair(world: World, panel: SimThing, thermostat: Params, plan?: Params): void {
  const { id, name, trigger, operations, type, precision, manualTemplate, enable, triggerType } = thermostat
  const target = plan?.['temperature'] ?? manualTemplate
  const own = plan ? 'auto' : 'manual'
  const operationValue = operations.map((deviceid: string) => ({ deviceid, value: { switch: 'on' } }))
  const sourceInfo = { deviceid: trigger, name, targetTemp: manualTemplate, precision, type, operationValue }
  // Stays undefined for a manual pair, so its scenes get no `planId`; `deletePlan` finds plans by
  // that field.
  const ofPlan = plan && { planId: plan['id'], planTargetTemp: target }
  for (const isOnScene of [true, false]) {
    // The two bounds leave a gap in which nothing switches. With target 21 and precision 0.5,
    // heating goes on at <20.5 and off at >21.5; cooling goes on at >21.5 and off at <20.5.
    const bound = isOnScene === (type === 'heat') ? `<${target - precision}` : `>${target + precision}`
    const deviceInfo = { deviceid: trigger, expression: `update.params.temperature${bound}` }
    addScene(world, panel, {
      name,
      sceneType: 'condition',
      condition: {
        type: 'or',
        triggers: [{ triggerType: 'device', deviceInfo }],
        disable: !enable || triggerType !== own,
      },
      operations: operations.map((deviceid: string) => ({
        actionType: 'device',
        deviceInfo: { deviceid, params: { switch: isOnScene ? 'on' : 'off' } },
      })),
      optRanges: [
        {
          optTime: plan && !plan['allDay'] ? 'range' : 'any',
          startHour: plan?.['startTime'].hour ?? 0,
          startMin: plan?.['startTime'].minute ?? 0,
          endHour: plan?.['endTime'].hour ?? 0,
          endMin: plan?.['endTime'].minute ?? 0,
          week: plan?.['dayOfWeeks'] ?? everyDay,
          zone: plan?.['zone'] ?? 0,
        },
      ],
      associatedDevice: {
        deviceid: panel.itemData['deviceid'],
        params: { id, sourceInfo, triggerType: own, ...ofPlan, isOnScene },
      },
    })
  }
}

/** Changes a thermostat's two scenes to a new target that another scene has set. Returns the panel's new state. */
export function updateTemp(world: World, panel: SimThing, { id, temperature }: Params): Params {
  // Scenes of plans are left alone, since they follow the temperature of their plan.
  const pair = getPanelScenes(world, panel.itemData['deviceid']).filter((scene) => {
    const own = getThermostat(scene)
    return own['id'] === id && own['triggerType'] === 'manual'
  })
  for (const scene of pair) {
    const { sourceInfo } = getThermostat(scene)
    sourceInfo.targetTemp = temperature
    const { deviceInfo } = scene['condition'].triggers[0]
    // Keeps the sign and replaces the number behind it: with precision 0.5 and a new temperature
    // of 23, `<20.5` becomes `<22.5` and `>21.5` becomes `>23.5`.
    deviceInfo.expression = String(deviceInfo.expression).replace(/([<>])[\d.]+$/, (_, sign: string) =>
      [sign, sign === '<' ? temperature - sourceInfo.precision : temperature + sourceInfo.precision].join(''),
    )
  }
  const toF = (celsius: number) => Math.round(celsius * 1.8 + 32)
  const change = (one: Params) =>
    one['id'] === id ? { ...one, manualTemplate: temperature, manualTemplateF: toF(temperature) } : one
  // The new state is only returned, neither stored nor reported here. The panel's other
  // thermostats pass through unchanged.
  return { temp_control: getThermostats(panel).map(change) }
}

// Runs when this module is loaded, and adds the command to the table that `panelCommands` shares
// with its other users.
Object.assign(panelCommands, {
  /** Deletes a plan as another phone would: the named one or the newest. */
  deletePlan(world: World, fields: Params) {
    const planId =
      fields['planId'] ??
      getPanelScenes(world).findLast((scene) => getThermostat(scene)['planId'])?.['associatedDevice'].params.planId
    removeScenes(world, (scene) => getThermostat(scene)['planId'] === planId)
    // The panel's state lists the plan too, so it has to go there as well as from the scenes.
    const drop = (one: Params) => ({
      ...one,
      autoPlans: one['autoPlans']?.filter((plan: Params) => plan['id'] !== planId),
    })
    for (const panel of world.things.filter(isPanel))
      if (getThermostats(panel).length) world.report(panel, { temp_control: getThermostats(panel).map(drop) })
  },
})

const minute = 60_000

/** Keeps the scenes of the large panels' thermostats, and lets rooms get warmer or cooler as these switch. */
const thermostats: CloudFile = (api) => {
  const { world } = api
  const book = getPanelBook(world)
  for (const panel of world.things.filter(isPanel))
    for (const one of getThermostats(panel)) {
      // A thermostat with two plans gets six scenes: the manual pair and one pair for each plan.
      addScenePair(world, panel, one)
      for (const plan of one['autoPlans'] ?? []) addScenePair(world, panel, one, plan)
    }
  // Rooms change every 15 seconds of the world's clock, but not while that clock is hurrying.
  world.clock.every(minute / 4, () => world.clock.isHurrying || changeRooms(world))

  const withPanel =
    (work: (call: Call, panel: SimThing) => Answer) =>
    (call: Call): Answer => {
      const panel = world.findThing(call.fields['deviceid'])
      return panel && world.mayUse(call.account, panel) ? work(call, panel) : refuse(405, 'no such device')
    }
  // Lists the scenes with which a panel’s thermostats switch other devices.
  api.on(
    'GET',
    'PANEL_SCENE',
    withPanel(({ fields: { deviceid, page, size } }) => {
      // Pages count from 0: page 1 with size 20 gives the scenes at places 20 to 39.
      const [from, to] = [Number(page) * Number(size), (Number(page) + 1) * Number(size)]
      return ok({ scenes: getPanelScenes(world, deviceid).slice(from, to) })
    }),
  )
  api.on(
    'POST',
    'PANEL_SCENE',
    withPanel(({ fields }, panel) => {
      for (const scene of fields['scenes']) addScene(world, panel, scene)
      repeatReports(world, fields['scenes'])
      return ok()
    }),
  )
  const mayChange = (account: Account, id: string): boolean => {
    // A scene has no owner of its own; the right to change it comes from the panel it belongs to.
    // An unknown scene gives false.
    const panel = world.findThing(book.find(id)?.['associatedDevice'].deviceid)
    return Boolean(panel && world.mayUse(account, panel))
  }
  api.on('PUT', 'PANEL_SCENE', ({ account, fields }) => {
    const sent: Params[] = fields['scenes']
    // All scenes are checked before the first is changed, so a refused request changes nothing.
    if (!sent.every(({ id }) => mayChange(account, id))) return refuse(405, 'no such scene')
    for (const scene of sent) Object.assign(book.find(scene['id'])!, scene)
    repeatReports(world, sent)
    return ok()
  })
  api.on('DELETE', 'PANEL_SCENE', ({ account, fields }) => {
    const ids = String(fields['ids']).split(',')
    // Unlike the change above, ids that are unknown or not the user's are passed over, and the
    // answer is still a success.
    removeScenes(world, ({ id }) => ids.includes(id) && mayChange(account, id))
    return ok()
  })
}

export default thermostats
