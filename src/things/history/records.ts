import { nameFailure } from '../../core/errors/nameFailure'
import { LogUtil } from '../../core/log/LogUtil'
import { I18n } from '../../core/texts/I18n'
import { isolate } from '../../core/texts/isolate'
import { readEntries } from '../kits/channelSwitch/records'
import type { Params } from '../templates/template'

/** One entry of a device's history in the cloud. */
export interface OperateRecord extends Params {
  opsTime?: number
  /** The number of the cause; undefined or 0 if only `userAgent` names it. */
  triggerType?: number
  userAgent?: 'app' | 'pc_orvane' | 'device' | 'server' | (string & {})
  opsAccount?: string
  /** The command as JSON text, its `params` in the device's own keys. */
  request?: string
  /** The new states of the channels: a list, or JSON text of one. */
  opsSwitchs?: unknown
}

const readText = (value: unknown): any => (typeof value === 'string' ? JSON.parse(value) : value)

/** Reads the command of a record. Throws if that can't be read. */
export const readRequest = ({ request }: Params): Params => readText(request)
/** Reads the params that the command sent to the device. Throws if there are none. */
export function readParams(record: Params): Params {
  const params = readText(readRequest(record)['params'])
  if (typeof params !== 'object' || !params) throw new Error('no params')
  return params
}

/** The new state of a channel. */
export interface Switched {
  switch: string | boolean
  outlet: number
}
/** Reads the new states of the channels. */
export const readSwitches = ({ opsSwitchs }: Params): Switched[] => readEntries<Switched>(readText(opsSwitchs))

/** Prepares a name for the beginning of a line, so that the line is read from right to left in languages that do so. */
export const atLineStart = (name: string): string => (name && I18n.isRTL() ? `\u200F${isolate(name)}` : name)

/** The result of `read`, or `otherwise` if it throws: a faulty record must not stop the others. */
export function orElse<T>(otherwise: T, read: () => T): T {
  try {
    return read()
  } catch (error) {
    LogUtil.info('history ', nameFailure(error))
    return otherwise
  }
}
/** The text that `read` returns, or an empty one if it throws. */
export const orNothing = (read: () => string): string => orElse('', read)
