import { I18n, type TextKey } from '../../../core/texts/I18n'
import { toNumber } from '../../../core/util/outside'
import type { SensorEvent } from '../../scenes/deviceScenes'

/** An event of a sensor at which a camera can begin to record. */
export interface CameraEvent extends SensorEvent {
  /** Also names the event for the user. */
  desc: TextKey
}
/** What a sensor notices, with its texts. */
export interface SensorState {
  name: TextKey
  words: readonly [triggered: TextKey, otherwise: TextKey]
  /** The picture on the sensor's page. */
  picture: 'movement' | 'door' | 'water' | 'smoke' | 'presence'
  /** The user has to act at once. */
  isAlarm?: boolean
  cameraEvents: readonly CameraEvent[]
}

const movement = 'motionDetectedBySensor'
const createCameraEvent = (serverStr: string, desc: TextKey, eventDesc: string): CameraEvent => ({
  desc,
  serverStr: `update.params.${serverStr}`,
  eventDesc,
})

/** What Zigbee sensors notice, by param: with texts, pictures and camera events. */
export const sensorStates = {
  motion: {
    name: 'SENSOR_MOVEMENT',
    words: ['CHECK_PERSON_MOVE', 'CHECK_NO_PERSON_MOVE'],
    picture: 'movement',
    cameraEvents: [createCameraEvent('motion==1', 'CHECK_PERSON_MOVE', movement)],
  },
  lock: {
    name: 'SENSOR_DOOR',
    words: ['ZIGBEE_DOOR_OPENED', 'ZIGBEE_DOOR_CLOSED'],
    picture: 'door',
    cameraEvents: [
      createCameraEvent('lock==0', 'CLOSED_LOWER', 'off'),
      createCameraEvent('lock==1', 'OPEN_LOWER', 'on'),
    ],
  },
  water: {
    name: 'SENSOR_WATER',
    words: ['ZIGBEE_WATER_CHECK', 'ZIGBEE_WATER_NORMAL'],
    picture: 'water',
    isAlarm: true,
    cameraEvents: [createCameraEvent('water==1', 'CHECK_HAS_WATER', 'waterDetected')],
  },
  smoke: {
    name: 'SENSOR_SMOKE',
    words: ['ZIGBEE_SMOKE_CHECK', 'ZIGBEE_SMOKE_CHECK_NORMAL'],
    picture: 'smoke',
    isAlarm: true,
    cameraEvents: [createCameraEvent('smoke==1', 'CHECK_SMOKE_ALARM', 'smokeDetected')],
  },
  human: {
    name: 'SENSOR_PRESENCE',
    words: ['PERSON_PRESENT', 'ON_ONE_PRESENT'],
    picture: 'presence',
    cameraEvents: [createCameraEvent('human==1', 'CHECK_PERSON_MOVE', movement)],
  },
} satisfies Record<string, SensorState>

/** The param in which a sensor reports what it has noticed. */
export type SensorParam = keyof typeof sensorStates
/** Whether a sensor's param says that it has noticed something; hubs also send it as a text. Nothing before its first report. */
export function readNoticed(value: unknown): boolean | undefined {
  const number = typeof value === 'boolean' ? Number(value) : toNumber(value, NaN)
  return Number.isNaN(number) ? undefined : number !== 0
}
export const isSensorParam = (key: string): key is SensorParam => Object.hasOwn(sensorStates, key)

declare module '../../templates/template' {
  interface DeviceTemplate {
    /** What the sensor watches. */
    sensor?: SensorParam
  }
}

/** The events of Wi-Fi door sensors at which a camera can record. */
export const doorEvents: readonly CameraEvent[] = [
  createCameraEvent("switch=='off'", 'CLOSED_LOWER', 'off'),
  createCameraEvent("switch=='on'", 'OPEN_LOWER', 'on'),
]
/** The event of Wi-Fi motion sensors at which a camera can record: movement while they are armed. */
export const motionEvents: readonly CameraEvent[] = [
  createCameraEvent('motion==1&&update.params.defense==1', 'WIFI_MOTION_MOVE_AROUND', movement),
]

/** How a button can be pressed, in the order of what it reports as `key`. */
export const presses: readonly TextKey[] = ['SINGLE_CLICK', 'DOUBLE_CLICK', 'LONG_PRESS']
const pressed = [
  ['PRESSED_ONCE', 'BUTTON_PRESSED_ONCE'],
  ['PRESSED_TWICE', 'BUTTON_PRESSED_TWICE'],
  ['PRESSED_LONG', 'BUTTON_PRESSED_LONG'],
] as const
/** "Pressed once", or "Button 1, pressed once"; nothing before the first press. */
export function describePress(key: unknown, button?: string): string {
  const texts = key === '' || key === null ? undefined : pressed[Number(key)]
  if (!texts) return ''
  return button ? I18n.t(texts[1], { button }) : I18n.t(texts[0])
}
