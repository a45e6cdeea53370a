import { names } from '../statistics/events'
import { PAIR_TYPE } from './PAIR_TYPE'
import { PairBurPointUtils } from './PairBurPointUtils'

/** Words in the log of a search for several devices. */
export const FUSE_PAIR_STEP = {
  /** How a device is searched for: it picks up the home Wi-Fi (ESP), opens its own one (AP), or uses Bluetooth. */
  SEARCH_TYPE: names('ESP', 'AP', 'BLE'),
  DEVICE_PAIR_STATUS: names('INIT', 'PAIRING', 'SUCCESS', 'FAILED', 'RE_PAIRING'),
  /** Whether the last search had found anything when the user began a new one. */
  RE_PAIR_ENTRANCE: names('FOUND', 'NOT_FOUND'),
  /** The devices that are to be added when the user adds all: all of them, and those that wait for their turn. */
  DEVICE_QUEUE: names('ALL_QUEUE', 'BLE_QUEUE', 'AP_QUEUE'),
  /** What a line is about. `STEP_TOUCH_DEVICE_STATUS`: a device is being added, by a press or by itself. */
  STEP: names(
    'STEP_START_PAIR_SEARCH',
    'STEP_TOUCH_DEVICE_STATUS',
    'STEP_DEVICE_PAIR_RESULT',
    'STEP_END_PAIR',
    'STEP_SHARE_DEVICE',
    'STEP_ONE_CLICK_ADD',
  ),
} as const

type Member<G extends keyof typeof FUSE_PAIR_STEP> = keyof (typeof FUSE_PAIR_STEP)[G]
export interface FuseRecord {
  STEP: Member<'STEP'>
  SEARCH_TYPE?: Member<'SEARCH_TYPE'>
  DEVICE_PAIR_STATUS?: Member<'DEVICE_PAIR_STATUS'>
  RE_PAIR_ENTRANCE?: Member<'RE_PAIR_ENTRANCE'>
  DEVICE_INFO?: object
  DEVICE_QUEUE?: { [Q in Member<'DEVICE_QUEUE'>]: readonly object[] }
}

/** Writes a line into the log of a pairing. */
export const createPairLog = (tag: string, pairType: number = PAIR_TYPE.FUSE_PAIR, record: FuseRecord): void =>
  PairBurPointUtils._getFunctionByPairType(tag, pairType, record)
export const endPairLog = (stopType: number): void => void PairBurPointUtils.endPair(stopType)
export const changePairStopType = (stopType: number): void => PairBurPointUtils.changeStopType(stopType)
