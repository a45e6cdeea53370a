import { readNumber } from '../../../core/util/outside'

/** A number or a word, as the device numbers its faults. */
export type FaultCode = number | string

const none = ['', '0', 'none']

/** What an appliance reports as its fault; nothing while all is well, in whichever way it says so. */
export function readFault(value: unknown): FaultCode | undefined {
  if (typeof value === 'string' && none.includes(value.trim())) return undefined
  return readNumber(value) || (typeof value === 'string' && readNumber(value) === undefined ? value.trim() : undefined)
}
