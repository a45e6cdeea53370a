import { getLocalTime, getPeriods, isInPeriod } from '../cloud/climate'
import { updateTemp } from '../cloud/thermostats'
import type { DeviceFile } from '../createWorld'
import type { Params, SimThing, ThingPlan } from '../world/types'
import type { Behaviour, Change, World } from '../world/World'
import { planSubDevices, toSubDevices, logo, controlJoining } from './hubs'
import { isTriggerReport } from './watch'

// The home hub, and the panels on the walls.

const ids = {
  hub: '10009a0204',
  large: '10009a0195',
  flat: '10009a3195',
  small: '10009a0133',
  older: '10009a1133',
  guarding: '10009a0203',
  router: '10009a4195',
  otherHub: '10009a1204',
  heater: '10009a2133',
}
const room = 'Office'
const flatRoom = 'Panels'
/** The home hub reports its state so many ms after a command, and the opening of its system later. */
const reportTime = 500
const openingTime = 2000
const getUiid = ({ itemData }: SimThing): number => itemData['extra']?.uiid

/** Lists the sounds that a hub has played, the last one first. */
export const getSounds = (hub: SimThing): Params[] => (hub.own?.['sounds'] as Params[] | undefined) ?? []
/** Lets a hub play a sound. */
const playSound = (hub: SimThing, tone: Params): void =>
  void (hub.own = { ...hub.own, sounds: [tone, ...getSounds(hub)] })

const hubSensors = planSubDevices(ids.hub, room, ['Office door', 3026], ['Office movement', 2026])
const guards = toSubDevices(hubSensors)
/** Creates the alarm sound of a security mode. */
const createTone = (volume: number, name = 'alarm1') => ({ test: false, sound: name, volume, countdown: 30 })
/** The security modes of the home hub. */
const hubModes: Params = Object.fromEntries(
  ['home_mode', 'away_mode', 'sleep_mode'].map((name, place) => [
    `security_${place + 1}`,
    {
      sid: place + 1,
      name,
      enable: false,
      default_armed: place === 1,
      alarm_tone: createTone(40 + 20 * place),
      trigger_device_lists: guards.map(({ deviceid }, index) => ({ deviceid, enable: index === 0 && place > 0 })),
    },
  ]),
)

/** Carries out a command to the home hub, which reports its state a moment later. */
const controlHub: NonNullable<Behaviour['update']> = ({ module, directive, ...params }, hub, world) => {
  // opening the system for developers can't be undone
  if (params['maskrom']) world.clock.after(openingTime, () => world.report(hub, { rooted: true }))
  if (module === 'bridge') playSound(hub, directive.payload.speaker_data)
  const { sid, ...mode } = (module === 'security' && directive.payload) || {}
  if (!sid) return params
  const { params: state } = hub.itemData
  const keys = Object.keys(hubModes)
  const own = `security_${sid}`
  const isArmed = mode.enable ?? Boolean(state.arm_state)
  const modes = keys.map((key) => {
    const next = key === own ? { ...state[key], ...mode, sid } : state[key]
    // only one mode can be armed; "not armed" ends it
    return [key, 'enable' in mode ? { ...next, enable: mode.enable && key === own } : next]
  })
  world.clock.after(reportTime, () => world.report(hub, { ...Object.fromEntries(modes), arm_state: Number(isArmed) }))
  return {}
}

const panelSensors = planSubDevices(ids.large, room, ['Office window', 3026], ['Office smoke', 5026])
const cellarDevices = planSubDevices(ids.guarding, flatRoom, ['Cellar door', 3026], ['Cellar remote', 174])
/** A sensor of the large panel that is in another home. */
export const cabinDoor: ThingPlan = {
  name: 'Cabin door',
  uiid: 3026,
  room: 'Cabin',
  deviceid: '10009acab1',
  params: { parentid: ids.large },
}
/** The alarm of a large panel. */
const alarmSound = { test: false, mode: 'keep', fileName: 'ring/alarm1.mp3', volume: 60, duration: 30 }
/** Creates a security mode of a large panel. */
const createPanelMode = (name: string, ...triggers: object[]) => ({
  name,
  triggers,
  operation: { buzzerAlarm: alarmSound },
})
/** The entry of a panel's list for the sensor in the other home. */
const deviceElsewhere = { deviceid: cabinDoor['deviceid'], uiid: 3026 }

/** An unused place on the small panel's screen. */
const emptyPlace = { ctype: 'idle' }
/** The state of a new small panel. Params with "ATC" are about its thermostat, those with "HMI" about its screen. */
const smallPanel: Params = {
  switches: [0, 1].map((outlet) => ({ outlet, switch: 'off' })),
  pulses: [0, 1].map((outlet) => ({ outlet, pulse: 'off', width: 1000 })),
  configure: [0, 1].map((outlet) => ({ outlet, startup: 'off' })),
  lock: 0,
  temperature: 22.4,
  humidity: 47,
  tempUnit: 0,
  tempCorrection: 1,
  humiCorrection: 0,
  tempsource: 0,
  bleSensorState: 0,
  ATCEnable: 1,
  ATCMode: 0,
  ATCExpect0: 31,
  ATCExpect1: -1,
  HMI_ATCDevice: {},
  HMI_resources: Array.from({ length: 6 }, () => emptyPlace),
  HMI_dimEnable: 0,
  wallpaperId: 1,
  energySaving: 0,
  geo: '52.52,13.40',
  cityStr: 'Berlin',
}

/** Switches the device of the small panel's thermostat, to keep the room at the target. */
function keepTarget(panel: SimThing, world: World): void {
  const { params } = panel.itemData
  const { id, outlet = 0, type = 'heat', precision = 1 } = params.HMI_ATCDevice ?? {}
  const device = id && world.findThing(id)
  if (!device || !params.ATCEnable) return
  const target = params.ATCMode ? params.ATCExpect1 : params.ATCExpect0
  const lack = type === 'heat' ? target - params.temperature : params.temperature - target
  const isWanted = target >= 0 && lack > -precision
  const state = device.itemData['params']
  const now = state.switches?.find((one: Params) => one['outlet'] === outlet)?.switch ?? state.switch
  const next = isWanted && lack > 0 ? 'on' : isWanted ? now : 'off'
  if (next === now) return
  const command = state.switches ? { switches: [{ outlet, switch: next }] } : { switch: next }
  world.because(13, () => world.command(device, command))
}

/** Sets the thermostat to the target that its week has now. */
function followWeek(panel: SimThing, world: World): void {
  const { deviceid, params } = panel.itemData
  const week = getPeriods(world, deviceid, 'ATC')
  const now = getLocalTime(world.clock.now(), week?.timeZone)
  const period = week?.spanInfo.timers.find(({ allDay, week: days, from, to }) =>
    isInPeriod({ spanType: allDay ? 'any' : 'range', days: days.map((day: number) => day - 1), from, to }, now),
  )
  const target = period?.['temperature'] ?? -1
  if (target !== params.ATCExpect1) world.report(panel, { ATCExpect1: target })
  keepTarget(panel, world)
}

/** Changes the temperature of the room while the thermostat's device is on. */
function changeRoom(panel: SimThing, world: World): void {
  const { params } = panel.itemData
  const { id, type } = params.HMI_ATCDevice ?? {}
  const state = id && world.findThing(id)?.itemData['params']
  const isOn = state?.switch === 'on' || state?.switches?.some((one: Params) => one['switch'] === 'on')
  const next = params.temperature + (isOn ? (type === 'cool' ? -0.3 : 0.3) : 0)
  if (isOn && params.tempsource === 0) world.report(panel, { temperature: Math.round(next * 10) / 10 })
  followWeek(panel, world)
}

/** The steps in which a panel reports how far the pairing of a sensor is, in percent. */
const pairingSteps = [20, 45, 70, 100]
/** Carries out a command to the small panel. */
const controlSmallPanel: NonNullable<Behaviour['update']> = ({ bleSensor, ...params }, panel, world) => {
  if (bleSensor === 'pair')
    for (const [turn, blePairProgress] of pairingSteps.entries())
      world.clock.after(400 * (turn + 1), () =>
        world.report(panel, { blePairProgress, ...(blePairProgress === 100 && { bleSensorState: 1 }) }),
      )
  if (bleSensor === 'delete') world.clock.after(100, () => world.report(panel, { bleSensorState: 0 }))
  world.clock.after(300, () => followWeek(panel, world))
  return params
}

/** Describes a large panel in °F with all pages full, and a thermostat for each room of a small flat. */
function planFlat(): ThingPlan[] {
  const heaterIds = ['10009a3191', '10009a3192', '10009a3193']
  const sensors = planSubDevices(
    ids.flat,
    flatRoom,
    ['Flat: kitchen air', 1770],
    ['Flat: bedroom air', 1770],
    ['Flat: bath air', 1770],
    ['Flat: remote', 174],
  )
  const heaters = ['kitchen', 'bedroom', 'bath'].map((where, place): ThingPlan => ({
    name: `Flat: ${where} heater`,
    uiid: 1,
    room: flatRoom,
    deviceid: heaterIds[place],
    tags: { deviceIconType: 10 },
  }))
  const createPlan = (room: number, hour: number): Params => ({
    id: `plan-${room}-${hour}`,
    temperature: 19 + (hour % 5),
    dayOfWeeks: hour < 12 ? [2, 3, 4, 5, 6] : [1, 2, 3, 4, 5, 6, 7],
    startTime: { hour, minute: 0 },
    endTime: { hour: hour + 2, minute: 30 },
    allDay: false,
    zone: 0,
  })
  const thermostats = ['Kitchen', 'Bedroom', 'Bath'].map((name, room) => ({
    id: `flat-${room}`,
    name,
    enable: false,
    trigger: sensors[room]!['deviceid'],
    operations: [heaterIds[room]],
    triggerType: room ? 'auto' : 'manual',
    type: 'heat',
    manualTemplate: 21,
    precision: 0.5,
    showChart: true,
    manualTemplateF: 70,
    autoPlans: room ? [4, 7, 10, 13, 16, 19].map((hour) => createPlan(room, hour)) : [],
  }))
  return [
    {
      name: 'Flat panel',
      uiid: 195,
      room: flatRoom,
      deviceid: ids.flat,
      params: {
        panelUnit: 1,
        subDevices: toSubDevices(sensors),
        screenList1: heaterIds.slice(0, 2),
        screenName1: 'Warmth',
        screenList2: heaterIds.slice(2),
        screenName2: 'Bath',
        screenList3: [sensors[0]!['deviceid']],
        screenName3: 'Air',
        showablePannels: ['thingList', 'thingList1', 'thingList2'],
        temp_control: thermostats,
        websites: [{ id: 'news', name: 'News', url: 'https://example.org' }],
      },
    },
    ...sensors,
    ...heaters,
  ]
}

/** Carries out a command to the large panel. */
const controlLargePanel: NonNullable<Behaviour['update']> = ({ updateTemp: wish, ...params }, panel, world) => ({
  ...controlJoining(params, panel, world),
  ...(wish && updateTemp(world, panel, wish)),
})

const behaviours: Behaviour[] = [
  { uiid: 204, params: { ...hubModes, arm_state: 0, rooted: true, subDevices: guards }, update: controlHub },
  {
    uiid: 195, // large panel
    params: { securityType: 0, subDevMaxNum: 32, appVersion: '2.4.0', sysVersion: '11.2', temp_control: [] },
    update: controlLargePanel,
  },
  { uiid: 203, params: { securityType: 0, subDevMaxNum: 32, appVersion: '1.8.0' }, update: controlJoining },
  { uiid: 133, params: smallPanel, update: controlSmallPanel, tick: changeRoom },
  {
    uiid: 172, // scene panel
    update: controlJoining,
    params: {
      geo: '52.52,13.40',
      HMI_resources: ['Wake up', 'Good night', 'Film', 'Guard', 'Left', 'Right'].map((title, place) => ({
        index: place + 1,
        title,
        icon: place + 1,
        sceneNum: place + 11,
      })),
    },
  },
  { uiid: 223, params: { battery: 57 } }, // tablet
]

const things: ThingPlan[] = [
  { name: 'Home hub', uiid: 204, room, deviceid: ids.hub, brandLogo: logo },
  ...hubSensors,
  { name: 'Office panel', uiid: 133, room, deviceid: ids.small, params: { fwVersion: '1.3.0' } },
  { name: 'Fan heater', uiid: 1, room, deviceid: ids.heater, tags: { deviceIconType: 10 } },
  {
    name: 'Large panel',
    uiid: 195,
    room,
    deviceid: ids.large,
    params: {
      subDevices: [...toSubDevices(panelSensors), deviceElsewhere],
      securityType: 2,
      securitySetting1: createPanelMode('home_mode'),
      securitySetting2: createPanelMode('away_mode', deviceElsewhere),
      securitySetting3: createPanelMode('sleep_mode', ...toSubDevices(panelSensors).slice(1)),
    },
  },
  ...panelSensors,
  { name: 'Office air', uiid: 1770, room, deviceid: '10009a019c', params: { parentid: ids.large } },
]
/** Panels and hubs for the demo account's home "Showroom". */
const showroom = {
  things: [
    {
      name: 'Older panel',
      uiid: 133,
      room: 'Panels',
      deviceid: ids.older,
      params: { fwVersion: '1.2.9', tempUnit: 1, HMI_resources: undefined },
    },
    { name: 'New panel', uiid: 133, room: 'Panels', params: { fwVersion: '1.3.0', geo: undefined, cityStr: '' } },
    { name: 'Locked panel', uiid: 133, room: 'Panels', params: { fwVersion: '1.3.0', lock: 1 } },
    {
      name: 'Neighbour’s panel',
      uiid: 133,
      room: 'Panels',
      params: { fwVersion: '1.3.0' },
      sharedBy: { nickname: 'Mia', permit: 15 },
    },
    {
      name: 'Closed hub',
      uiid: 204,
      room: 'Panels',
      deviceid: ids.otherHub,
      params: { rooted: false, subDevices: [] },
    },
    {
      name: 'Stairs panel',
      uiid: 195,
      room: 'Panels',
      deviceid: ids.router,
      params: { zigbeeNetworkRole: 'router', securitySetting1: createPanelMode('home_mode') },
    },
    {
      name: 'Cellar panel',
      uiid: 203,
      room: 'Panels',
      deviceid: ids.guarding,
      params: {
        subDevices: toSubDevices(cellarDevices),
        securitySetting1: createPanelMode('home_mode', ...toSubDevices(cellarDevices).slice(0, 1)),
      },
    },
    ...cellarDevices,
    { name: 'Scene panel', uiid: 172, room: 'Panels' },
    { name: 'Hall tablet', uiid: 223, room: 'Panels' },
    ...planFlat(),
  ] satisfies ThingPlan[],
}

/** Lets a hub or panel sound the alarm of its armed mode if one of its sensors reports something. */
export function soundAlarm(world: World, { thing, params, userAgent }: Change): void {
  const hub = userAgent === 'device' ? world.findThing(thing.itemData['params']?.parentid) : undefined
  if (!hub || !isTriggerReport(thing, params)) return
  const { deviceid, name: deviceName } = thing.itemData
  const state = hub.itemData['params']
  const isChosen = (one: Params) => one['deviceid'] === deviceid && one['enable'] !== false
  if (getUiid(hub) === 204 && state.arm_state) {
    const mode = Object.keys(hubModes)
      .map((one) => state[one])
      .find(({ enable }) => enable)
    if (!mode?.trigger_device_lists.some(isChosen)) return
    playSound(hub, mode.alarm_tone)
    world.report(hub, { event: { name: 'AlarmStateReport', payload: { sid: mode.sid, name: mode.name, state: 1 } } })
  }
  if ([195, 203].includes(getUiid(hub)) && state.securityType) {
    const mode = state[`securitySetting${state.securityType}`]
    if (!mode?.triggers.some(isChosen)) return
    playSound(hub, mode.operation.buzzerAlarm)
    const request = JSON.stringify({ defenceName: mode.name, deviceName })
    getAlarms(hub, world.clock.now()).unshift({ opsTime: world.clock.now(), request })
  }
}

const hour = 3_600_000
/** The alarms of each panel. */
const logs = new WeakMap<SimThing, Params[]>()
/** Lists the alarms of a panel, which are invented at first; one record can't be read. */
export function getAlarms(panel: SimThing, now: number): Params[] {
  if (!logs.has(panel)) {
    const toRequest = (place: number) =>
      JSON.stringify({
        defenceName: place % 2 ? 'away_mode' : 'Night',
        deviceName: place % 3 ? 'Office window' : 'Office smoke',
      })
    const inventAlarm = (_: unknown, place: number) => ({
      opsTime: now - (place + 1) * 7 * hour,
      request: place === 3 ? 'no JSON' : toRequest(place),
    })
    logs.set(panel, Array.from({ length: 40 }, inventAlarm))
  }
  return logs.get(panel)!
}

/** The wall panels and home hubs of the simulated homes. */
const file: DeviceFile = { behaviours, things, showroom }
export default file
