/*
 * Plays two runs of the app over one storage to check which switched-on things the second is told
 * about.
 */
import { expect, test, vi } from 'vitest'

test('what a run of the app leaves on is told to the next one, once; its own isn’t touched', async () => {
  const start = async () => {
    vi.resetModules() // as an app that starts anew: only the storage stays
    return (await import('./switchedOn')).switchedOn
  }
  const first = await start()
  first.note('hotspot', true)
  first.note('call', true)
  first.note('callToMany', true)
  first.forget('call')
  expect(await first.takeLeft()).toEqual({})
  const second = await start()
  second.note('callToMany', true)
  // The first run left callToMany on too, but the second has noted it as its own.
  expect(await second.takeLeft()).toEqual({ hotspot: true })
  expect(await second.takeLeft()).toEqual({})
})
