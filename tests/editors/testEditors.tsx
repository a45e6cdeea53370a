import { act, cleanup, fireEvent } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Pages } from '../../src/features/timers/testing/Pages'
import { families } from '../../src/start/modules'
import { readOn } from '../../src/things/cards/state'
import { knowRoutes, openPage } from '../../src/things/detail/openPage'
import type { Thing } from '../../src/things/model/Thing'
import { waitForParts } from '../../src/things/templates/later'
import type { Params } from '../../src/things/templates/template'
import { DialogUtil } from '../../src/ui/dialogs/DialogUtil'
import { ToastUtil } from '../../src/ui/toasts/ToastUtil'
import type { TimerEditor } from './timerEditors'
import { aSimulatedHome, getTypesWithTimers, readState } from './simulatedHome'

// One editor serves many types. Each type is tried in each editor to which its own page leads.

const messages: string[] = []

const screens = Object.assign({}, ...families.map((family) => family.screens))
/** Finds the routes that a device's own page opens for each kind of timer. */
async function findRoutes(thing: Thing, editors: readonly TimerEditor[]): Promise<Map<TimerEditor, string>> {
  const { default: Page } = await screens[thing.template.detailTemplate.name]()
  const { navigation } = openPage(Page, thing)
  const routes = new Map<TimerEditor, string>()
  for (const editor of editors) {
    const entry = editor.entry && document.querySelector(`[aria-label^="${editor.entry}"]`)
    navigation.navigate.mockClear()
    if (entry) fireEvent.click(entry)
    const [route] = navigation.navigate.mock.lastCall ?? []
    if (!editor.entry || /Timer/.test(route)) routes.set(editor, route ?? '') // other pages call their weekly plan a schedule
  }
  cleanup()
  return routes
}

/** The names of the action's choices, without the editor's other rows and “No change”. */
const getChoices = () =>
  [...document.querySelectorAll('[role=radio], [role=switch]')]
    .map((choice) => choice.getAttribute('aria-label')!)
    .filter((name) => !/^Type,|^Enabled|No change$/.test(name))
const findChoice = (name: string) => document.querySelector(`[role][aria-label="${name}"]`)
const isChosen = (name: string) => findChoice(name)?.getAttribute('aria-checked') === 'true'
/** Selects the switches that the user could still turn on. */
const stillOff = '[role=switch][aria-checked=false]:not([aria-disabled=true])'

/** Saves, and waits until the page has closed or says why it doesn't. */
async function save(pages: Pages): Promise<void> {
  messages.length = 0
  await pages.header()
  await vi.waitFor(() => expect(!pages.isOpen || messages.length).toBeTruthy())
}

/**
 * Chooses each of the actions that an editor offers, first for a new timer and then in that timer, and lets the device carry it
 * out with `obey`. Returns what is wrong.
 */
async function tryEditor(
  thing: Thing,
  editor: TimerEditor,
  route: string,
  obey: (action: Params) => void,
): Promise<string[]> {
  const problems: string[] = []
  const states = new Set([readState(thing)])
  const open = async () => {
    const pages = await editor.open(thing, route)
    await act(waitForParts)
    return pages
  }
  let pages = await open()
  const choices = getChoices()
  if (!choices.length) return ['offers nothing']
  for (const choice of choices) {
    if (!findChoice(choice)) fireEvent.click(findChoice(choices[0]!)!) // what it comes with
    if (findChoice(choice)!.getAttribute('aria-disabled') === 'true') continue
    if (!isChosen(choice)) fireEvent.click(findChoice(choice)!)
    await save(pages)
    if (pages.isOpen) {
      fireEvent.click(document.querySelector(stillOff)!) // what it lacks
      await save(pages)
    }
    if (pages.isOpen) problems.push(`${choice}: ${messages.join()}`)
    cleanup()
    obey(editor.read(thing) ?? {})
    states.add(readState(thing))
    pages = await open()
    if (!isChosen(choice)) problems.push(`${choice} is lost: ${JSON.stringify(editor.read(thing))}`)
  }
  cleanup()
  const isStill = states.size < 2 && choices.length > 1 && readOn(thing) !== undefined
  return isStill ? [...problems, `the device doesn’t know these words, and stays ${[...states].join()}`] : problems
}

/** Types that share their actions, their state object and the editor are alike. */
const seen = new Map<unknown, Set<string>>()
/** Whether no such type has been tried in this editor yet. */
function isNew({ template, protocol }: Thing, editor: string, route: string): boolean {
  const key = [editor, route, protocol.constructor.name, protocol.work, template.device.size > 1].join()
  const known = seen.get(template.timerTemplate) ?? new Set()
  seen.set(template.timerTemplate, known)
  return !known.has(key) && Boolean(known.add(key))
}

/** Tries all types that have these kinds of timers. `least`: how many pairs of type and kind there are at least. */
export function testEditors(editors: readonly TimerEditor[], least: number): void {
  beforeEach(() => {
    vi.spyOn(console, 'error').mockReturnValue()
    vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void messages.push(String(text)))
    vi.spyOn(DialogUtil, 'createWarnDialog').mockImplementation(
      ({ title }) => void messages.push(String(title)) as never,
    )
  })
  afterEach(() => {
    vi.restoreAllMocks()
  })
  test('all actions of a type can be chosen, are stored as chosen, and are understood by the device', async () => {
    knowRoutes('TimerListScreen', 'NewTimerListScreen', 'DurationDeviceTimerScreen', 'DurationTimerListScreen')
    const { things, obey } = aSimulatedHome(...getTypesWithTimers())
    const problems: string[] = []
    let count = 0
    for (const thing of things) {
      if (thing.template.timerTemplate!.customTimerManager) continue // it takes them by Bluetooth
      const routes = await findRoutes(thing, editors)
      for (const editor of editors) {
        const route = routes.get(editor)
        if (route === undefined || !isNew(thing, editor.name, route)) continue
        count++
        const found = await tryEditor(thing, editor, route, (action) => obey(thing, action)).catch((error: Error) => [
          error.message.slice(0, 200),
        ])
        problems.push(...found.map((text) => `${thing.uiid} ${editor.name}: ${text}`))
      }
    }
    expect(problems).toEqual([])
    expect(count).toBeGreaterThan(least)
  }, 600_000)
}
