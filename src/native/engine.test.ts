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
  vi.resetModules()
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

test('what waits for no time goes on while the timers of the phone rest, and can be called off', async () => {
  const tasks: (() => unknown)[] = []
  vi.stubGlobal('nativeRuntimeScheduler', {
    unstable_NormalPriority: 3,
    unstable_scheduleCallback: (_: number, work: () => unknown) => tasks.push(work),
  })
  const rest = vi.fn()
  vi.stubGlobal('setTimeout', rest)
  vi.stubGlobal('clearTimeout', rest)
  vi.resetModules()
  await import('./engine')
  const work = vi.fn(() => 'again')
  setTimeout(work, 0, 'now')
  clearTimeout(setTimeout(work))
  expect(rest).not.toHaveBeenCalled()
  expect(tasks.map((task) => task())).toEqual([undefined, undefined]) // a task that answers with another one goes on
  expect(work.mock.calls).toEqual([['now']])
  setTimeout(work, 5)
  expect(rest).toHaveBeenCalledExactlyOnceWith(work, 5)
})
