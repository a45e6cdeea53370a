/*
 * Drives a simulated world through device reports and checks what follows from them: scenes that
 * run on climate readings, and a relay that obeys its own limits. Each test builds a fresh world,
 * reports new params and reads the resulting switch state straight afterwards, without waiting for
 * the clock. The world sits in a shared variable so that its clock can be stopped after each test.
 */
import { afterEach, expect, it } from 'vitest'
import { createWorld } from '../createWorld'
import { Api } from '../http/Api'
import type { World } from '../world/World'
import climate from './climate'
import { getSceneBook } from './scenes'

let world: World
afterEach(() => world.clock.stop())

async function aWorld() {
  world = await createWorld()
  // Besides the request handlers, this sets up the listener that compares readings with limits;
  // the relay test depends on it.
  climate(new Api(world))
  const find = (name: string) => world.things.find(({ itemData }) => itemData['name'] === name)!
  const paramsOf = (name: string) => find(name).itemData['params']
  /** Adds a scene that switches the desk lamp on when the device's readings fulfil the expression. */
  const automate = (name: string, expression: string) => {
    const deviceInfo = { deviceid: find(name).itemData['deviceid'], expression }
    const task = { deviceid: find('Desk lamp').itemData['deviceid'], params: { switch: 'on' } }
    getSceneBook(world).add(world.homes[0]!, {
      name,
      sceneType: 'condition',
      condition: { type: 'or', triggers: [{ triggerType: 'device', deviceInfo }] },
      optRanges: [{ optTime: 'any', week: [1, 2, 3, 4, 5, 6, 7], zone: 0 }],
      operations: [{ actionType: 'device', deviceInfo: task }],
    })
  }
  /** Whether that scene runs when the device reports these params. */
  const runs = (name: string, params: object): boolean => {
    // Start from off, or a lamp left on by an earlier run would count as a success.
    world.report(find('Desk lamp'), { switch: 'off' })
    world.report(find(name), params)
    return paramsOf('Desk lamp').switch === 'on'
  }
  return { find, paramsOf, automate, runs }
}

it('runs scenes that wait for a reading, a comfort level or a difference', async () => {
  const { find, automate, runs } = await aWorld()
  automate('Greenhouse', 'update.params.currentTemperature>=20&&update.params.currentTemperature<=30')
  expect([runs('Greenhouse', { currentTemperature: 25 }), runs('Greenhouse', { currentTemperature: 31 })]).toEqual([
    true,
    false,
  ])
  automate('Freezer', 'update.params.temperature>=4')
  // This device reports hundredths of a degree, while the expression uses degrees: 390 is 3.9 and
  // stays below 4, 410 is 4.1.
  expect([runs('Freezer', { temperature: 390 }), runs('Freezer', { temperature: 410 })]).toEqual([false, true])
  automate('Terrace', 'update.params.humiComfortStatus==2')
  expect([runs('Terrace', { humidity: 5000 }), runs('Terrace', { humidity: 8000 })]).toEqual([false, true])

  const { deviceid } = find('Cabin air').itemData
  automate('Ceiling fan', `update.params.diff_temperature>=2&&update.params.diffTemperatureDevice=='${deviceid}'`)
  expect(runs('Ceiling fan', { currentTemperature: 17 })).toBe(false)
  expect(runs('Ceiling fan', { currentTemperature: 19 })).toBe(true)
  // The fan still reads 19, so 18 degrees in the cabin differ by 1 and 16 by 3; a report from
  // either device can trigger the scene.
  expect([runs('Cabin air', { temperature: 1800 }), runs('Cabin air', { temperature: 1600 })]).toEqual([false, true])
})

it('switches a relay when a reading passes its limits', async () => {
  const { find, paramsOf } = await aWorld()
  // Each entry has one bound; comparing with the missing one is false, so 31 matches only the
  // first and 19 only the second.
  const limits = [
    { targetHigh: 30, reaction: { switch: 'on' } },
    { targetLow: 20, reaction: { switch: 'off' } },
  ]
  // Limits are ignored unless mainSwitch is on and deviceType is something other than normal.
  world.command(find('Ceiling fan'), { mainSwitch: 'on', deviceType: 'temperature', targets: limits })
  world.report(find('Ceiling fan'), { currentTemperature: 31 })
  expect(paramsOf('Ceiling fan').switch).toBe('on')
  world.report(find('Ceiling fan'), { currentTemperature: 19 })
  expect(paramsOf('Ceiling fan').switch).toBe('off')
})
