import { createHmac, timingSafeEqual } from 'node:crypto'
import { getThirdPartConfig } from '../../src/core/config/connectivity'

/** Whether the header "Sign …" is the signature of this text: of a GET's sorted query, or of another request's body. */
export function isSigned(authorization: string, message: string): boolean {
  const expected = createHmac('sha256', getThirdPartConfig().segmentSecret).update(message).digest()
  const given = Buffer.from(authorization.replace(/^Sign /, ''), 'base64')
  return given.length === expected.length && timingSafeEqual(given, expected)
}

/** Returns the text that a GET signs. */
export const getSignedQuery = (query: URLSearchParams): string =>
  [...query]
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .map(([key, value]) => `${key}=${encodeURIComponent(value)}`)
    .join('&')
