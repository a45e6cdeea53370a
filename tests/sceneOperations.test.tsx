/*
 * Takes each condition and task of each device type through the life it has in the editor: it is
 * created, drawn, stored and read back. Conditions are stored as a string and tasks as an object,
 * so the two take different paths in `tryOperation`. An operation passes if its description and
 * its sentence are the same before and after. Problems are gathered as texts and compared with an
 * empty list at the end, so one run shows them all.
 */
import { act, cleanup, render } from '@testing-library/react'
import type { ReactNode } from 'react'
import { expect, test, vi } from 'vitest'
import { families } from '../src/start/modules'
import { aHome } from '../src/things/kits/aHome'
import type { Thing } from '../src/things/model/Thing'
import type { SceneOperation, SceneOperationClass } from '../src/things/scenes/sceneContract'
import { waitForParts, loadSceneTypes } from '../src/things/templates/later'

type Classes = Record<string, SceneOperationClass>
const describeOperation = (one: SceneOperation, isCondition: boolean) => [
  one.getDesc(),
  one.getSentence('Lamp', isCondition),
]

/** Writes a condition as other clients do. */
const respell = (text: string): string => text.replaceAll("'", '"').replace(/[=!<>]=|[<>]|&&/g, ' $& ')

/** Draws and stores an operation as the editor does, and reads it again. Returns what is wrong. */
async function tryOperation(device: Thing, key: string, classes: Classes, isCondition: boolean): Promise<string[]> {
  const Operation = classes[key]!
  const operation = new Operation({ key, device, isCondition })
  const picker: ReactNode = isCondition
    ? operation.renderConditionPicker(vi.fn(), device)
    : operation.renderTaskPicker(vi.fn(), device)
  await act(async () => void render(picker))
  cleanup()
  // A disabled operation still has to be drawn, but it isn't stored.
  if (operation.disable) return []
  const index = Object.keys(classes).indexOf(key)
  const find = (read: readonly SceneOperation[]) => read.find((one) => one.key === key)
  // Reading can return several operations, of which the one with the same key counts.
  const readText = (text: string) => find(Operation.createWithString(text, device, key, classes, index))
  const again = isCondition
    ? readText(operation.getServerStr())
    : find(Operation.createWithObject(operation.getServerParams(), device, key))
  const saysSomething = isCondition
    ? Boolean(operation.getServerStr())
    : Object.values(operation.getServerParams()).some((value) => value !== undefined)
  // Losing an operation is only a problem if it had something to store and passes its own check.
  if (!again) return saysSomething && operation.verify().error === 0 ? ['is not read again'] : []
  const before = describeOperation(operation, isCondition)
  // `respell` turns `update.params.switch=='on'` into `update.params.switch == "on"`, which must
  // be read the same way.
  const all = isCondition ? [again, readText(respell(operation.getServerStr()))] : [again]
  // If the respelled text isn't read at all, its words are undefined. They differ from `before`,
  // so this is reported, too.
  const others = all
    .map((one) => one && describeOperation(one, isCondition))
    .filter((words) => String(words) !== String(before))
  return others.map((words) => `reads ${words?.join()} for ${before.join()}`)
}

test('all operations of all types can be drawn, and read back with the same text', async () => {
  const rows = (await Promise.all(families.map(({ templates }) => templates()))).flatMap((loaded) => loaded.default)
  const { things } = aHome(rows, ...rows.map(({ uiid }) => ({ uiid })))
  await loadSceneTypes(things)
  await waitForParts()
  const problems: string[] = []
  let count = 0
  for (const device of things) {
    const { conditionOperations = {}, taskOperations = {} } = device.sceneTemplate ?? {}
    for (const [classes, isCondition] of [
      [conditionOperations as Classes, true],
      [taskOperations as Classes, false],
    ] as const)
      for (const key of Object.keys(classes)) {
        count++
        // An exception becomes a problem of this one operation, and the others are still tried.
        const found = await tryOperation(device, key, classes, isCondition).catch((error: Error) => [error.message])
        problems.push(...found.map((text) => `${device.uiid} ${isCondition ? 'when' : 'then'} ${key}: ${text}`))
      }
  }
  expect(problems).toEqual([])
  // Without this, a run that finds no operations at all would pass.
  expect(count).toBeGreaterThan(100)
}, 120_000)
