import { I18n, type TextKey } from '../../core/texts/I18n'
import { lookUp } from '../../core/util/outside'
import { toPlace } from '../kits/motor/drive'
import { describePlace } from '../kits/motor/place'
import { hasReading } from '../kits/readings/format'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import { orElse, orNothing, readParams, readRequest } from './records'
import { getMultiChannelActionStr } from './switchRecords'

// Functions for the history of operations: each describes a record of one device type, or returns whether to show it.

type Words = Record<string | number, TextKey>

/** The text for a value; 1 and "1" are the same value. */
const toWords = (words: Words, value: unknown): string => {
  const key = lookUp(words, String(value))
  return key ? I18n.t(key) : ''
}
type Describe = (record: Params) => string
/** Makes a function that describes a record by its params; the text is empty if the record can't be read. */
const describeBy =
  (describe: (params: Params) => string): Describe =>
  (record) =>
    orNothing(() => describe(readParams(record)))

const isOneOf = (value: unknown, ...list: number[]): boolean => list.some((one) => String(one) === String(value))
type Keep = (record: Params, thing?: Thing) => boolean
/** Makes a filter that decides by a record's params; records that can't be read are left out. */
const keepBy =
  (keeps: (params: Params, thing?: Thing) => boolean): Keep =>
  (record, thing) =>
    orElse(false, () => keeps(readParams(record), thing))

/** Whether it is the model that reports every press as a double press. */
const isOldMagnet = (thing?: Thing): boolean =>
  thing?.firewareName === 'FZN-HDK-JN' && thing.productModel === 'HE9-Wi-Fi'

/** Keeps the records of a door sensor with a button: opened, closed, pressed. */
export const doorMagneticActionFilter = keepBy(
  ({ type }, thing) => isOneOf(type, 1, 2, 3) || (isOneOf(type, 5) && !isOldMagnet(thing)),
)
/** Keeps the records of a door sensor that can be armed. */
export const doorSensorActionFilter = keepBy(({ type, defense }) => isOneOf(type, 2, 3, 6, 7) || isOneOf(defense, 0, 1))
/** Keeps what a Wi-Fi motion sensor has noticed: movement and light. */
export const wifiMotionActionFilter = keepBy((params) => 'light' in params || 'motion' in params)

/** Keeps the records of a relay's present way of working: as two switches, or with a motor. */
export const DualM8ActionFilter = keepBy(
  (params, thing) =>
    !('workMode' in params) && (thing?.protocol.work === 'switches' ? 'switches' : 'motorTurn') in params,
)

const magnet: Words = {
  1: 'DOOR_MAGNETIC_TYPE_1',
  2: 'DOOR_MAGNETIC_TYPE_2',
  3: 'DOOR_MAGNETIC_TYPE_3',
  5: 'DOUBLE_PRESSED',
}
/** Describes the record of a door sensor with a button: opened, closed, pressed. */
export const getDoorMagneticActionStr = describeBy(({ type }) => toWords(magnet, type))

const door: Words = {
  2: 'DOOR_MAGNETIC_TYPE_2',
  3: 'DOOR_MAGNETIC_TYPE_3',
  6: 'DOOR_REMOVE_RECORD',
  7: 'KEEP_STATUS_REMIND_RECORD',
}
const defence: Words = { 0: 'DOOR_DISARMING_RECORD', 1: 'DOOR_ARMING_RECORD' }
/** Describes the record of a door sensor that can be armed: what it noticed, or that it was armed. */
export const getDoorSensorActionStr = describeBy((params) =>
  'type' in params ? toWords(door, params['type']) : toWords(defence, params['defense']),
)

const motion: Record<number, TextKey> = { 0: 'WIFI_MOTION_NONE', 1: 'WIFI_MOTION' }
const light: Record<number, TextKey> = { 0: 'WIFI_MOTION_LIGHT_NONE', 1: 'WIFI_MOTION_LIGHT' }
const numberToWords = (words: Record<number, TextKey>, value: unknown): string =>
  typeof value === 'number' ? toWords(words, value) : ''

/** What a Wi-Fi motion sensor has noticed: "Movement. It is dark." */
export function getWifiMotionDescription({ params = {} }: { params?: Params }): string {
  const moved = numberToWords(motion, params['motion'])
  const lit = numberToWords(light, params['light'])
  if (!lit) return moved
  const isChinese = I18n.isChinaCulture()
  return [moved, lit].filter(Boolean).join(isChinese ? ', ' : '. ') + (isChinese ? '' : '.')
}
export const getWifiMotionActionStr: Describe = (record) =>
  orNothing(() => getWifiMotionDescription(readRequest(record)))

const rollingDoor: Words = {
  1: 'ROLLING_DOOR_HISTORY_OPEN',
  2: 'ROLLING_DOOR_HISTORY_STOP',
  3: 'ROLLING_DOOR_HISTORY_CLOSE',
}
const tilt: Words = { 6: 'IN_DOWN' }
export const getRollingDoorActionStr = describeBy(
  ({ op, per, dtype }) =>
    toWords(rollingDoor, op) || (hasReading(per) ? describePlace(toPlace(per)) : toWords(tilt, dtype)),
)

const curtain: Words = {
  on: 'ROLLING_DOOR_HISTORY_OPEN',
  off: 'ROLLING_DOOR_HISTORY_CLOSE',
  pause: 'ROLLING_DOOR_HISTORY_STOP',
}
/** Describes a curtain's record. Curtains report how far they are closed; the text says how far they are open. */
export const getCurtainActionStr = describeBy(
  (params) =>
    toWords(curtain, params['switch']) ||
    ('setclose' in params ? describePlace(toPlace(params['setclose']), true) : ''),
)

/** The words that the app itself writes, see `setDeviceOperateRecordHttp`. */
const remote: Words = {
  开启: 'ROLLING_DOOR_HISTORY_OPEN',
  关闭: 'ROLLING_DOOR_HISTORY_CLOSE',
  停: 'ROLLING_DOOR_HISTORY_STOP',
}
/** Describes a Bluetooth door's record, written by the app, or by the cloud for a door that it can reach. */
export const getBleRemoteDeviceActionStr = describeBy(
  ({ action, switch: motion }) => toWords(remote, action) || toWords(curtain, motion),
)

const turns: Words = {
  0: 'ROLLING_DOOR_HISTORY_STOP',
  1: 'ROLLING_DOOR_HISTORY_OPEN',
  2: 'ROLLING_DOOR_HISTORY_CLOSE',
}
/** Describes the record of a relay that works as two switches, or drives a motor. */
export const getDualM8ActionStr = (record: Params, tags?: Params): string =>
  orNothing(() => {
    const params = readParams(record)
    if ('switches' in params && record['opsSwitchs']) return getMultiChannelActionStr(record, 2, tags)
    return 'motorTurn' in params ? toWords(turns, params['motorTurn']) || 'data error' : ''
  })

/** Describes the record of a device that reports movement as an alert. No page uses it. */
export const getAlertActionStrWithFallback = (record: Params, fallback?: Describe): string =>
  orNothing(() =>
    isOneOf(readParams(record)['alert'], 1) ? I18n.t('RADAR_SOME_BODY_BOTTOM_TEXT') : (fallback?.(record) ?? ''),
  )
