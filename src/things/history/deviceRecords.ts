import { I18n, type TextKey, writePercent } from '../../core/texts/I18n'
import { lookUp } from '../../core/util/outside'
import { toPlace } from '../kits/motor/drive'
import { describePlace } from '../kits/motor/place'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import { orElse, orNothing, readParams, readRequest } from './records'
import { getMultiChannelActionStr } from './switchRecords'

type Words = Record<string | number, TextKey>

/** The words for a value; 1 and "1" are the same to the devices. */
const say = (words: Words, value: unknown): string => {
  const key = lookUp(words, String(value))
  return key ? I18n.t(key) : ''
}
type Describe = (record: Params) => string
const describeBy =
  (describe: (params: Params) => string): Describe =>
  (record) =>
    orNothing(() => describe(readParams(record)))

const isOneOf = (value: unknown, ...list: number[]): boolean => list.some((one) => String(one) === String(value))
type Keep = (record: Params, thing?: Thing) => boolean
const keepBy =
  (keeps: (params: Params, thing?: Thing) => boolean): Keep =>
  (record, thing) =>
    orElse(false, () => keeps(readParams(record), thing))

/** This model counts every press as a press twice. */
const isOldMagnet = (thing?: Thing): boolean =>
  thing?.firewareName === 'FZN-HDK-JN' && thing.productModel === 'HE9-Wi-Fi'

export const doorMagneticActionFilter = keepBy(
  ({ type }, thing) => isOneOf(type, 1, 2, 3) || (isOneOf(type, 5) && !isOldMagnet(thing)),
)
export const doorSensorActionFilter = keepBy(({ type, defense }) => isOneOf(type, 2, 3, 6, 7) || isOneOf(defense, 0, 1))
export const wifiMotionActionFilter = keepBy((params) => 'light' in params || 'motion' in params)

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
export const getDoorMagneticActionStr = describeBy(({ type }) => say(magnet, type))

const door: Words = {
  2: 'DOOR_MAGNETIC_TYPE_2',
  3: 'DOOR_MAGNETIC_TYPE_3',
  6: 'DOOR_REMOVE_RECORD',
  7: 'KEEP_STATUS_REMIND_RECORD',
}
const defence: Words = { 0: 'DOOR_DISARMING_RECORD', 1: 'DOOR_ARMING_RECORD' }
export const getDoorSensorActionStr = describeBy((params) =>
  'type' in params ? say(door, params['type']) : say(defence, params['defense']),
)

const motion: Record<number, TextKey> = { 0: 'WIFI_MOTION_NONE', 1: 'WIFI_MOTION' }
const light: Record<number, TextKey> = { 0: 'WIFI_MOTION_LIGHT_NONE', 1: 'WIFI_MOTION_LIGHT' }
const sayNumber = (words: Record<number, TextKey>, value: unknown): string =>
  typeof value === 'number' ? say(words, value) : ''

/** What a Wi-Fi motion sensor has noticed: "Movement. It is dark." */
export function getWifiMotionDescription({ params = {} }: { params?: Params }): string {
  const moved = sayNumber(motion, params['motion'])
  const lit = sayNumber(light, params['light'])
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
  ({ op, per, dtype }) => say(rollingDoor, op) || (per === undefined ? say(tilt, dtype) : writePercent(per)),
)

const curtain: Words = {
  on: 'ROLLING_DOOR_HISTORY_OPEN',
  off: 'ROLLING_DOOR_HISTORY_CLOSE',
  pause: 'ROLLING_DOOR_HISTORY_STOP',
}
/** Curtains count how far they are closed, people how far they are open. */
export const getCurtainActionStr = describeBy(
  (params) =>
    say(curtain, params['switch']) || ('setclose' in params ? describePlace(toPlace(params['setclose']), true) : ''),
)

/** The words that the app itself writes, see `setDeviceOperateRecordHttp`. */
const remote: Words = {
  开启: 'ROLLING_DOOR_HISTORY_OPEN',
  关闭: 'ROLLING_DOOR_HISTORY_CLOSE',
  停: 'ROLLING_DOOR_HISTORY_STOP',
}
/** Of doors that the cloud sees at work it has records of its own. */
export const getBleRemoteDeviceActionStr = describeBy(
  ({ action, switch: motion }) => say(remote, action) || say(curtain, motion),
)

const turns: Words = {
  0: 'ROLLING_DOOR_HISTORY_STOP',
  1: 'ROLLING_DOOR_HISTORY_OPEN',
  2: 'ROLLING_DOOR_HISTORY_CLOSE',
}
/** Relays that are two switches, or drive a motor. */
export const getDualM8ActionStr = (record: Params, tags?: Params): string =>
  orNothing(() => {
    const params = readParams(record)
    if ('switches' in params && record['opsSwitchs']) return getMultiChannelActionStr(record, 2, tags)
    return 'motorTurn' in params ? say(turns, params['motorTurn']) || 'data error' : ''
  })

/** No page uses it. */
export const getAlertActionStrWithFallback = (record: Params, fallback?: Describe): string =>
  orNothing(() =>
    isOneOf(readParams(record)['alert'], 1) ? I18n.t('RADAR_SOME_BODY_BOTTOM_TEXT') : (fallback?.(record) ?? ''),
  )
