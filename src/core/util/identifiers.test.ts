import { afterEach, expect, test, vi } from 'vitest'
import { createNonce, createSequence, createTs } from './identifiers'

afterEach(() => vi.restoreAllMocks())

test('sequences are unique, also within one millisecond', () => {
  vi.spyOn(Date, 'now').mockReturnValue(4_102_444_800_000)
  expect([1, 2, 3].map(createSequence)).toEqual(['4102444800000', '4102444800001', '4102444800002'])
  expect(createTs()).toBe('4102444800')
})

test('a nonce is 8 characters, none of them a zero', () => {
  const random = vi.spyOn(Math, 'random').mockReturnValue(1e-9)
  expect(createNonce()).toBe('11111111')
  random.mockReturnValue(1 - 1e-9)
  expect(createNonce()).toBe('zzzzzzzz')
})
