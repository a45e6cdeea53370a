import { afterEach, expect, test, vi } from 'vitest'

const { canParse } = URL
afterEach(() => {
  vi.unstubAllGlobals()
  URL.canParse = canParse
})

test('phones copy records and know an address as browsers do', async () => {
  const texts = ['https://a.b/c?d#e', 'HTTP://a', 'velmo://add', 'MT:Y.K90', 'https://', 'https:', '123 456', 'a#b', '']
  const expected = texts.map((text) => canParse(text))
  vi.stubGlobal('structuredClone', undefined)
  Object.assign(URL, { canParse: undefined })
  await import('./engine')
  expect(texts.map((text) => URL.canParse(text))).toEqual(expected)

  const record = { list: [{ on: 1 }, null], none: undefined }
  const own = structuredClone(record)
  own.list[0]!.on = 0
  expect([record, own]).toEqual([
    { list: [{ on: 1 }, null], none: undefined },
    { list: [{ on: 0 }, null], none: undefined },
  ])
})
