import { expect, test } from 'vitest'
import { Clock } from './clock'

test('a step ends the pauses that it goes past, and no others', async () => {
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
