import { readNumber } from '../../../core/util/outside'

/** A number or a word, as the device numbers its faults. */
export type FaultCode = number | string

const none = ['', '0', 'none']

/** The reported fault; undefined for any of the values that mean "no fault". */
export function readFault(value: unknown): FaultCode | undefined {
  if (typeof value === 'string' && none.includes(value.trim())) return undefined
  return readNumber(value) || (typeof value === 'string' && readNumber(value) === undefined ? value.trim() : undefined)
}
