import { v4 } from 'uuid'
import { getRandomBytes } from '../../native/services'
import { now } from './now'

const letters = 'abcdefghijklmnopqrstuvwxyz'
const digits = '0123456789'
const nonceAlphabet = digits + letters
const textAlphabet = digits + letters.toUpperCase() + letters

let lastSequence = 0

/** A unique number for a request, by which its reply is recognised: the time in milliseconds, never the same twice. */
export function createSequence(): string {
  lastSequence = Math.max(now(), lastSequence + 1)
  return String(lastSequence)
}

/** The time in seconds, as a text. */
export const createTs = (): string => String(now()).slice(0, 10)

/** 8 random letters and digits, for the headers of a request. */
export const createNonce = (): string =>
  Array.from({ length: 8 }, () => nonceAlphabet[Math.ceil(Math.random() * 35)]).join('')

/** 16 letters and digits that can't be guessed, fit for an initialisation vector. */
export function createRandomText(): string {
  const numbers = new Uint32Array(getRandomBytes(64).buffer)
  return Array.from(numbers, (number) => textAlphabet[number % textAlphabet.length]).join('')
}

export const createUUID = (): string => v4()
