import { nameFailure } from '../../core/errors/nameFailure'
import { LogUtil } from '../../core/log/LogUtil'
import { I18n } from '../../core/texts/I18n'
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

/**
 * Names and accounts keep their own direction among words that are read from the right. The mark before them says that
 * the line as a whole is one of those, though it begins with a name.
 */
export const asItIs = (name: string): string => (I18n.isRTL() ? `\u200F\u2068${name}\u2069` : name)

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
