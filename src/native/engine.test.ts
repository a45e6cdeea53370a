/*
 * Checks the globals that the engine module installs while it is imported. Each test therefore
 * stubs what the phone lacks or provides, empties the module cache and only then imports the
 * module, so that its top-level code runs anew.
 */
import { afterEach, expect, test, vi } from 'vitest'

/**
 * Kept because the engine replaces both by plain assignment, which `unstubAllGlobals` doesn't
 * undo.
 */
const { URL, URLSearchParams } = globalThis
afterEach(() => {
  vi.unstubAllGlobals()
  Object.assign(globalThis, { URL, URLSearchParams })
})

test('phones copy records and read addresses', async () => {
  vi.stubGlobal('structuredClone', undefined)
  vi.resetModules()
  await import('./engine')
  expect([globalThis.URL, globalThis.URLSearchParams]).not.toContain(URL)
  expect(new globalThis.URL('about:srcdoc#a').hash).toBe('#a')
  // the app trusts addresses by their hosts
  for (const address of ['https://evil.test\\@orvane.link/', 'https://orvane.link@evil.test/'])
    expect(new globalThis.URL(address).origin).toBe('https://evil.test')

  const record = { list: [{ on: 1 }, null], none: undefined }
  const own = structuredClone(record)
  // A shared inner object would change `record` too.
  own.list[0]!.on = 0
  expect([record, own]).toEqual([
    { list: [{ on: 1 }, null], none: undefined },
    { list: [{ on: 0 }, null], none: undefined },
  ])
})

test('timers without a delay run while the phone’s timers are stopped, and can be cancelled', async () => {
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
  // The cancelled task stays in the scheduler's queue: it runs, finds its id gone and doesn't call
  // `work`, so two tasks lead to one call.
  clearTimeout(setTimeout(work))
  expect(rest).not.toHaveBeenCalled()
  expect(tasks.map((task) => task())).toEqual([undefined, undefined]) // a task that answers with another one goes on
  expect(work.mock.calls).toEqual([['now']])
  setTimeout(work, 5)
  expect(rest).toHaveBeenCalledExactlyOnceWith(work, 5)
})
