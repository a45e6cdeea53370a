import { act, cleanup, configure, render } from '@testing-library/react'
import { Component, type ReactNode } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { registerModules } from '../../src/core/registry'
import { families, modules } from '../../src/start/modules'
import { openPage } from '../../src/things/detail/openPage'
import { aHome, type Item } from '../../src/things/kits/aHome'
import type { Thing } from '../../src/things/model/Thing'
import { waitForParts, loadSceneTypes } from '../../src/things/templates/later'
import type { Params } from '../../src/things/templates/template'
import { readKinds } from '../simulatedTypes'
import { compareForms } from './compareForms'
import { getPage } from './getPage'

// Other clients may write odd values into a device's params and tags. The app must still show the device and its settings.
// Each of the eight test files here takes every eighth type, side by side.

configure({ defaultHidden: true }) // whether each element is visible would take a fifth of the time

const seed = Number(process.env['SEED'] ?? 7)
const rounds = Number(process.env['ROUNDS'] ?? 3)
/** A small random generator that picks the same on every machine. */
function createDice(start: number): <T>(list: readonly T[]) => T {
  let state = start
  return (list) => {
    state = (state * 1103515245 + 12345) % 2147483648
    return list[Math.floor((state / 2147483648) * list.length)]!
  }
}
/** Values that no device should report. */
const oddValues = [
  null,
  -1,
  1e9,
  1.5,
  '',
  '0',
  '22',
  undefined,
  'constructor',
  '__proto__',
  true,
  {},
  { a: 1 },
  [],
  [null],
  [{}],
  [[1]],
  'ä'.repeat(40),
]

/** Creates odd values for two of a record's keys. */
function createOddValues(record: Params, pick: ReturnType<typeof createDice>): Params {
  const keys = Object.keys(record).filter((key) => key !== 'parentid')
  const chosen = new Set([pick(keys), pick(keys)].filter(Boolean))
  return Object.fromEntries([...chosen].map((key) => [key, pick(oddValues)]))
}

/** Reports errors of the view inside it. */
class Guard extends Component<{ children: ReactNode; onError(error: Error): void }> {
  override state = { failed: false }
  static getDerivedStateFromError = () => ({ failed: true })
  override componentDidCatch(error: Error) {
    this.props.onError(error)
  }
  override render() {
    return this.state.failed ? null : this.props.children
  }
}

/** Leaves out the values that are undefined. */
const withoutMissing = (record: Params): Params =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined))

/** Odd actions of scenes and timers, as other clients may write them. */
const oddActions = [null, '', {}, [null], [{}], 7]

/** Opens all that a user sees of a device. Returns what has failed, and where. */
async function findProblems(thing: Thing): Promise<string[]> {
  const problems: string[] = []
  /** Runs what renders one part of the device's pages, and notes its errors. */
  const tryPart = async (place: string, work: (guard: (view: ReactNode) => ReactNode) => unknown) => {
    const note = (error: Error) => void problems.push(`${place}: ${error.message}`)
    try {
      await act(async () => void work((view) => <Guard onError={note}>{view}</Guard>))
    } catch (error) {
      note(error as Error)
    }
    cleanup()
  }
  const { listItemTemplate, detailTemplate } = thing.template
  await tryPart('card', (guard) => render(guard(listItemTemplate.listItemComponent(thing, {} as never))))
  await tryPart('row', (guard) => render(guard(listItemTemplate.standaloneRowListItemComponent(thing, {} as never))))
  for (const name of [detailTemplate.name, 'DeviceSettingScreen']) {
    const Page = await getPage(name)
    await tryPart(name, (guard) => Page && openPage((props) => guard(<Page {...props} />), thing))
  }
  const { conditionOperations = {}, taskOperations = {} } = thing.sceneTemplate ?? {}
  for (const [classes, isCondition] of [
    [conditionOperations, true],
    [taskOperations, false],
  ] as const)
    for (const [key, Operation] of Object.entries(classes))
      await tryPart(`scene ${key}`, (guard) => {
        for (const value of oddActions) new Operation({ key, device: thing, isCondition, value }).getDesc()
        const operation = new Operation({ key, device: thing, isCondition })
        operation.getDesc()
        const draw = isCondition ? operation.renderConditionPicker : operation.renderTaskPicker
        render(guard(draw.call(operation, vi.fn(), thing)))
      })
  const { operation, listItemDescription, timerScreenDescription } = thing.template.timerTemplate ?? {}
  await tryPart('timers', () => {
    for (const value of oddActions)
      for (const key of ['switch', 'switches']) {
        const edited = operation?.({ [key]: value }, thing)
        listItemDescription?.({ [key]: value }, thing)
        if (edited) timerScreenDescription?.(edited, thing)
      }
  })
  return problems
}

/** Returns every eighth type, with its params and tags in the simulated home, and the templates of all types. */
async function readTypes(part: number) {
  const kinds = readKinds()
  const rows = (await Promise.all(families.map(({ templates }) => templates()))).flatMap((loaded) => loaded.default)
  const own = rows.filter(({ uiid }, index) => uiid < 1_000_000 && index % 8 === part)
  const toType = ({ uiid }: { uiid: number }) => {
    const { params = {}, tags = {} } = kinds.get(uiid) ?? {}
    return { uiid, params, tags }
  }
  return { rows, own: own.map(toType) }
}

/** Opens the pages of devices with odd params and tags. Fails if one can't be shown. */
async function testOddValues(part: number): Promise<void> {
  const { rows, own } = await readTypes(part)
  const pick = createDice(seed + part)
  const spoilt = own
    .flatMap((type) => Array.from({ length: rounds }, () => type))
    .map(({ uiid, params, tags }) => {
      const usual = { qx_channel_name: {}, channelSplit: {}, ...tags }
      return {
        uiid,
        usual: { params, tags },
        odd: { params: createOddValues(params, pick), tags: createOddValues(usual, pick) },
      }
    })
  const items = spoilt.map(({ uiid, usual, odd: { params, tags } }): Item => {
    return {
      uiid,
      params: withoutMissing({ ...usual.params, ...params }),
      tags: withoutMissing({ ...usual.tags, ...tags }),
    }
  })
  const { things } = aHome(rows, ...items)
  await loadSceneTypes(things)
  await waitForParts()
  const problems: string[] = []
  for (const [index, thing] of things.entries()) {
    const found = await findProblems(thing)
    if (found.length) problems.push(`${thing.uiid} ${found.join('; ')} with ${JSON.stringify(spoilt[index]!.odd)}`)
  }
  expect(problems).toEqual([])
  expect(things.length).toBeGreaterThan(50)
}

/** Fails if a type works otherwise when its numbers are reported as texts, or its lists with an empty entry. */
async function testNumbersAsTexts(part: number): Promise<void> {
  const { rows, own } = await readTypes(part)
  expect(await compareForms(rows, own)).toEqual([])
}

/** Tests that odd values in its records break no device; for every eighth type, from this place in the list on. */
export function testOddRecords(part: number): void {
  beforeEach(() => {
    registerModules(modules)
    vi.spyOn(console, 'error').mockReturnValue()
    vi.stubGlobal('fetch', () => Promise.reject(new TypeError('no network')))
  })
  afterEach(() => {
    vi.useRealTimers()
    vi.restoreAllMocks()
  })
  const testTimeout = 600_000 // each device’s pages are drawn for it
  test('a device with odd params and tags can still be used', () => testOddValues(part), testTimeout)
  test(
    'numbers may come as texts, lists may have an empty entry, and no step begins from an unknown number',
    () => testNumbersAsTexts(part),
    testTimeout,
  )
}
