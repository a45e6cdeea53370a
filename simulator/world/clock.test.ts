/*
 * Checks that one `step` of a minute resolves the pause that ends just then, while the pause of an
 * hour stays pending.
 */
import { expect, test } from 'vitest'
import { Clock } from './clock'

test('moving the simulated clock forward ends only the pauses that are over by then', async () => {
  const clock = new Clock()
  const ended: string[] = []
  const pauses = [
    clock.pause(60_000).then(() => ended.push('a minute')),
    clock.pause(3_600_000).then(() => ended.push('an hour')),
  ]
  clock.step(60_000)
  await pauses[0]
  expect(ended).toEqual(['a minute'])
  clock.stop()
})
