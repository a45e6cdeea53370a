import type { DeviceFile } from '../createWorld'
import { ofWorld } from '../world/ofWorld'
import type { Params, ThingPlan } from '../world/types'
import type { Behaviour, World } from '../world/World'
import { panelCommands } from '../panel/commands'
import { turnSwitches, withInching } from './switches'

/** Faults set on the panel. "Inching": a relay switches itself back a short time after it was switched. */
const getFaults = ofWorld(() => ({ refusesAfterInching: false }))
Object.assign(panelCommands, {
  /** Presses the sensor's button, which wakes it for a while. */
  wakeSensor(world: World, { id }: Params) {
    const thing = world.findThing(id)
    if (!thing) return
    thing.fault = undefined
    world.report(thing, { key: 0 })
  },
  /** Lets the next relay whose inching is turned off refuse the commands that follow. */
  refuseAfterInching: (world: World) => void (getFaults(world).refusesAfterInching = true),
})

/** Adds the fault of `refuseAfterInching`: once inching was turned off, the relay refuses commands for three seconds. */
const withInchingFault =
  (work: NonNullable<Behaviour['update']>): NonNullable<Behaviour['update']> =>
  (params, thing, world) => {
    const isInchingOff = params['pulse'] === 'off' || params['pulseConfig']?.pulse === 'off'
    if (isInchingOff && getFaults(world).refusesAfterInching) {
      getFaults(world).refusesAfterInching = false
      thing.fault = 'refuse'
      world.clock.after(3000, () => (thing.fault = undefined))
    }
    return work(params, thing, world)
  }

/** The state of a new relay with a temperature sensor, of the older type. */
const thermoSwitch: Params = {
  switch: 'off',
  mainSwitch: 'off',
  deviceType: 'normal',
  startup: 'off',
  currentTemperature: 23.5,
  currentHumidity: 46,
  sensorType: 'AM2301',
  pulse: 'on',
  pulseWidth: 500,
  targets: [],
}
/** The state of a new relay with a temperature sensor, of the newer type. */
const probeSwitch: Params = {
  switch: 'off',
  startup: 'off',
  currentTemperature: 21.8,
  currentHumidity: 52,
  sensorType: 'AM2301',
  tempHumiType: 3,
  tempUnit: 0,
  autoControlEnabled: 0,
  autoControl: [],
  pulseConfig: { pulse: 'off', switch: 'on', pulseWidth: 500, action: 'on' },
}

const behaviours: Behaviour[] = [
  { uiid: 15, params: thermoSwitch, update: withInchingFault(withInching) },
  { uiid: 181, params: probeSwitch, update: withInchingFault(turnSwitches) },
  // Sensors for temperature and humidity
  ...[1770, 7001].map((uiid) => ({
    uiid,
    params: { temperature: 2130, humidity: 4820, unit: 'c', battery: 88, subDevRssi: -58 },
  })),
]

const toTwoDigits = (value: number) => String(value).padStart(2, '0')
/** Turns a local hour into the time in UTC, as devices store it. */
function toUTC(hour: number): string {
  const date = new Date(2024, 0, 1, hour)
  return `${toTwoDigits(date.getUTCHours())}:${toTwoDigits(date.getUTCMinutes())}`
}
/** Turns local weekdays into those in UTC at this local hour. */
const toUTCDays = (days: number[], hour: number): number[] => {
  const date = new Date(2024, 0, 7, hour) // a Sunday
  const step = date.getUTCDay() === 0 ? 0 : date.getUTCDay() === 6 ? 6 : 1
  return days.map((day) => (day + step) % 7)
}

/** A rule of automatic control: turns on above `high`, and off below `low`. */
const createRule = (deviceType: string, high: number, low: number, effTime: Params): Params => ({
  deviceType,
  targets: [
    { high, reaction: { switch: 'on' } },
    { low, reaction: { switch: 'off' } },
  ],
  effTime,
  enable: true,
  finalStateOfRelay: 'off',
})

const things: ThingPlan[] = [
  { name: 'Ceiling fan', uiid: 15, room: 'Bedroom' },
  {
    name: 'Greenhouse',
    uiid: 181,
    room: 'Conservatory room',
    params: {
      autoControl: [
        createRule('temperature', 28, 24, { spanType: 'any', days: [0, 6], from: '00:00', to: '01:00' }),
        createRule('humidity', 70, 55, {
          spanType: 'range',
          days: toUTCDays([1, 2, 3, 4], 22),
          from: toUTC(22),
          to: toUTC(6),
        }),
      ],
    },
  },
]

const hubId = '10009a0b66'
const sensorIds = { 1770: '10009a1770', 7001: '10009a7001', 7014: '10009a7014' }
/** Climate devices of the demo home "Workbench". */
const workbench: ThingPlan[] = [
  {
    name: 'Boiler pump',
    uiid: 15,
    room: 'Climate',
    params: { sensorType: 'DS18B20', currentTemperature: 48.5, currentHumidity: 'unavailable' },
  },
  {
    name: 'Floor heating',
    uiid: 181,
    isSupportGroup: false,
    room: 'Climate',
    params: { tempHumiType: 1, sensorType: 'DS18B20', currentHumidity: 'unavailable' },
  },
  {
    name: 'Cellar fan',
    uiid: 181,
    isSupportGroup: false,
    room: 'Climate',
    params: { tempHumiType: 2, sensorType: 'DG74', currentTemperature: 'unavailable', currentHumidity: 74 },
  },
  {
    name: 'Workbench hub',
    uiid: 96,
    room: 'Climate',
    deviceid: hubId,
    params: { subDevices: Object.entries(sensorIds).map(([uiid, deviceid]) => ({ deviceid, uiid: Number(uiid) })) },
  },
  {
    name: 'Freezer',
    uiid: 1770,
    isSupportGroup: false,
    room: 'Climate',
    deviceid: sensorIds[1770],
    params: { parentid: hubId, temperature: -512, humidity: 6150 },
  },
  {
    name: 'Terrace',
    uiid: 7001,
    isSupportGroup: false,
    room: 'Climate',
    deviceid: sensorIds[7001],
    params: { parentid: hubId, unit: 'f' },
  },
  {
    name: 'Nursery air',
    uiid: 7014,
    isSupportGroup: false,
    room: 'Climate',
    deviceid: sensorIds[7014],
    fault: 'silent', // it sleeps until its button is pressed
    params: {
      parentid: hubId,
      temperature: 2240,
      humidity: 4650,
      battery: 91,
      tempUnit: 1,
      tempComfortLower: 2000,
      tempComfortUpper: 2600,
      humiComfortLower: 4000,
      humiComfortUpper: 6000,
    },
  },
]
/** A sensor for the account's second home. */
export const cabin: ThingPlan[] = [
  { name: 'Cabin air', uiid: 1770, isSupportGroup: false, room: 'Cabin', params: { temperature: 1640 } },
]

/** The simulated climate devices. */
const file: DeviceFile = { behaviours, things, workbench: { things: workbench } }

export default file
