import { nameFailure } from '../../core/errors/nameFailure'
import { LogUtil } from '../../core/log/LogUtil'
import { I18n } from '../../core/texts/I18n'
import { isolate } from '../../core/texts/isolate'
import type { Params } from '../templates/template'

/** One entry of a device's history in the cloud. */
export interface OperateRecord extends Params {
  opsTime?: number
  /** What caused it; nothing or 0: `userAgent` tells. */
  triggerType?: number
  userAgent?: 'app' | 'pc_orvane' | 'device' | 'server' | (string & {})
  opsAccount?: string
  /** The command as JSON text, its `params` in the device's own keys. */
  request?: string
  /** How the channels went: a list, or JSON text of one. */
  opsSwitchs?: unknown
}

const readText = (value: unknown): any => (typeof value === 'string' ? JSON.parse(value) : value)

/** The command. Fails when it can't be read. */
export const readRequest = ({ request }: Params): Params => readText(request)
/** What the command sent to the device. Fails when there is none. */
export function readParams(record: Params): Params {
  const params = readText(readRequest(record)['params'])
  if (typeof params !== 'object' || !params) throw new Error('no params')
  return params
}

export interface Switched {
  switch: string | boolean
  outlet: number
}
export function readSwitches({ opsSwitchs }: Params): Switched[] {
  const list = readText(opsSwitchs)
  return Array.isArray(list) ? list : []
}

/** A name at the beginning of a line: the mark before it says that the line as a whole is read from the right. */
export const asItIs = (name: string): string => (I18n.isRTL() ? `\u200F${isolate(name)}` : name)

/** A record that can't be read must not take the others with it. */
export function orElse<T>(otherwise: T, read: () => T): T {
  try {
    return read()
  } catch (error) {
    LogUtil.info('history ', nameFailure(error))
    return otherwise
  }
}
export const orNothing = (read: () => string): string => orElse('', read)
