/*
 * Checks that the params by which device types go on and off are understood by the history texts,
 * by a wall panel's thermostat control and by scenes. The history test builds records straight
 * from the commands that getCommands collects. The other two let simulated devices obey params and
 * then read the app's state of the device; they load the scene types before they use them.
 * Problems are gathered as texts and compared with an empty list, so one run names all failing
 * types.
 */
import { expect, test } from 'vitest'
import { toRecord } from '../../simulator/cloud/histories'
import { isReported } from '../../simulator/cloud/scenes'
import { createOnParams, isAnyChannelOn, toOffParams } from '../../src/families/panels/miravoPro/thermostat/operated'
import { wallSwitchDrive } from '../../src/families/switches/wallSwitch/drive'
import { neverReports, readOn } from '../../src/things/cards/state'
import { aHome } from '../../src/things/kits/aHome'
import { MultiChannelSwitchOperation } from '../../src/things/kits/channelSwitch/MultiChannelSwitchOperation'
import { OnOffSceneOperation } from '../../src/things/kits/channelSwitch/OnOffSceneOperation'
import type { Drive } from '../../src/things/kits/motor/drive'
import { relayDrive } from '../../src/things/kits/relay/relayDrive'
import { DeviceHelper } from '../../src/things/model/DeviceHelper'
import type { Thing } from '../../src/things/model/Thing'
import type { SceneOperationClass } from '../../src/things/scenes/sceneContract'
import { loadSceneTypes } from '../../src/things/templates/later'
import type { Params } from '../../src/things/templates/template'
import { rows } from '../typeRows'
import { aSimulatedHome, getTypesWithTimers } from './simulatedHome'

// Types have different params for on and off. All code that sends, stores or reads them has to use the type's own.

const drives: Record<number, Drive> = { 126: relayDrive, 165: relayDrive, 211: wallSwitchDrive }
/** The commands that a device's own page sends. */
function getCommands(thing: Thing): Params[] {
  const { uiid, protocol } = thing
  const size = DeviceHelper.getDeviceChannelNumber(thing)
  const drive = protocol.work === 'motor' ? drives[uiid] : (protocol as { drive?: Drive }).drive
  if (drive) {
    const { key, values, place } = drive
    return [...values.map((value) => ({ [key]: value })), ...(place ? [{ [place.key]: 30 }] : [])]
  }
  // With on = true and two channels this gives toggle(false), turnAll(true, 2) and toggleIndex(1,
  // false), as far as the protocol has them. With one channel, the toggle alone is left.
  return [true, false].flatMap((on) => [
    ...(protocol.toggle ? [protocol.toggle(!on)] : []),
    ...(protocol.turnAll && size > 1 ? [protocol.turnAll(on, size), protocol.toggleIndex!(1, !on)] : []),
  ])
}

test('the history has a different text for each command of a device’s page', () => {
  const modes = [1, 2].map((workMode) => ({ workMode }))
  const items = rows.filter(({ uiid }) => uiid < 1_000_000)
  const { things } = aHome(rows, ...items.flatMap(({ uiid }) => modes.map((params) => ({ uiid, params }))))
  const told = things.filter(({ template }) => template.settingTemplate.historyAbility)
  const problems = told.flatMap((thing) => {
    const { getActionDescStr, dataFilter } = thing.template.settingTemplate.operateRecordTemplate ?? {}
    // Different calls can yield the same params. Such twins are dropped, since the same text told
    // twice would fail the comparison of sizes below.
    const records = [...new Set(getCommands(thing).map((params) => JSON.stringify(params)))]
      .map((params) => toRecord(JSON.parse(params), 0, {}))
      .filter((record) => dataFilter?.(record, thing) ?? true)
    const words = records.map((record) => getActionDescStr?.(record, thing.tags))
    const isClear = words.every(Boolean) && new Set(words).size === words.length
    return isClear
      ? []
      : [`${thing.uiid}: ${records.map(({ request }, place) => `${request} "${words[place]}"`).join()}`]
  })
  expect(problems).toEqual([])
  // This counts devices, and each type is there twice, once for each work mode. The bound keeps
  // the test from passing with hardly anything to check.
  expect(told.length).toBeGreaterThan(60)
})

test('a wall panel can turn off each device that it has turned on for its thermostat', async () => {
  const { things, obey } = aSimulatedHome(...getTypesWithTimers())
  await loadSceneTypes(things)
  const heaters = things.filter((thing) => thing.protocol.work !== 'motor' && !neverReports(thing))
  const problems = heaters.flatMap((thing) => {
    const on = createOnParams(thing)
    if (!on) return []
    // The order matters: the device obeys the on params and is read before it obeys the off
    // params, so `after` shows a change from on to off.
    const [before, after] = [on, toOffParams(on)].map((params) => {
      obey(thing, params)
      return readOn(thing)
    })
    // Asked after the device has obeyed the off params, so the panel has to find it off by now.
    const isTold = isAnyChannelOn(thing, on) === false
    return before && !after && isTold ? [] : [`${thing.uiid} ${JSON.stringify(on)}: ${before}, then ${after}`]
  })
  expect(problems).toEqual([])
})

/**
 * Finds the scene operation that turns a device, or its first channel, on and off. Returns a function that makes it for
 * 'on' or 'off'.
 */
function findOnOff(classes: object = {}) {
  // An instanceof test on the prototype finds subclasses of the two kits, but not the kit classes
  // themselves. The first match in the order of the object's keys wins.
  const found = (Object.entries(classes) as [string, SceneOperationClass][]).find(
    ([, { prototype }]) => prototype instanceof OnOffSceneOperation || prototype instanceof MultiChannelSwitchOperation,
  )
  if (!found) return undefined
  const [key, Operation] = found
  const isList = Operation.prototype instanceof MultiChannelSwitchOperation
  return (device: Thing, word: string) =>
    new Operation({ key, device, value: isList ? [{ outlet: 0, switch: word }] : word })
}

test('scenes turn devices on and off, and start when a device is turned on or off', async () => {
  const { world, things, obey } = aSimulatedHome(...getTypesWithTimers())
  await loadSceneTypes(things)
  const problems: string[] = []
  let count = 0
  for (const thing of things.filter(({ protocol }) => (protocol.work ?? 'switches') === 'switches')) {
    const act = findOnOff(thing.sceneTemplate?.taskOperations)
    const wait = findOnOff(thing.sceneTemplate?.conditionOperations)
    if (!act || readOn(thing) === undefined) continue
    count++
    const { deviceid } = thing
    const device = world.findThing(deviceid)!
    // The first 'on' may meet a device that is on already. The second follows 'off', so it has to
    // change something.
    for (const word of ['on', 'off', 'on']) {
      const params = act(thing, word).getServerParams()
      obey(thing, params)
      // A list operation switches outlet 0 alone, so the first channel is compared where channels
      // can be read, and the whole device otherwise.
      if ((thing.protocol.indexOnSwitches?.(1)[0] ?? readOn(thing)) !== (word === 'on'))
        problems.push(`${thing.uiid} doesn’t go ${word} by ${JSON.stringify(params)}`)
      const expression = wait?.(thing, word).getServerStr()
      // Built after the device has obeyed, so it carries the new params, as if the device itself
      // had just reported them.
      const change = { thing: device, params: device.itemData['params'], userAgent: 'device' } as const
      if (expression && !isReported(world, { deviceid, expression }, change))
        problems.push(`${thing.uiid} is ${word}, and no scene that waits for ${expression} starts`)
    }
  }
  expect(problems).toEqual([])
  expect(count).toBeGreaterThan(40)
})
