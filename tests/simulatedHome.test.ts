/*
 * Starts a separate Node process with the tsx loader, has it build the simulated world, and reads
 * the number of things from what it prints.
 */
import { execFileSync } from 'node:child_process'
import { expect, test } from 'vitest'

test('the simulated home loads in plain Node, as `npm start` loads it', () => {
  const script =
    "const { createWorld } = await import('./simulator/createWorld.ts'); console.log((await createWorld()).things.length); process.exit()"
  const answer = execFileSync(process.execPath, ['--import', 'tsx', '--input-type=module', '-e', script], {
    encoding: 'utf8',
  })
  // Any other output would make this NaN, which fails the comparison too.
  expect(Number(answer)).toBeGreaterThan(100)
}, 60_000)
