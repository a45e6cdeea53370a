import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { vi } from 'vitest'
import { OperatorUtils } from '../../src/connectivity/operator/OperatorUtils'
import { RequestQueueOperator } from '../../src/connectivity/operator/RequestQueueOperator'
import { isRecord } from '../../src/core/util/outside'
import { isSame } from '../../src/things/changes/mergeEdits'
import { openPage } from '../../src/things/detail/openPage'
import { aHome, type Item } from '../../src/things/kits/aHome'
import type { Thing } from '../../src/things/model/Thing'
import type { Params, TemplateRow } from '../../src/things/templates/template'
import { getPage } from './getPage'

// Some clients write numbers as texts, or leave an empty entry in a list. A device whose record is written so shows and sends
// the same as its twin.

/** Writes all numbers in a value as texts. */
function writeNumbers(value: unknown): unknown {
  if (typeof value === 'number') return String(value)
  if (Array.isArray(value)) return value.map(writeNumbers)
  return isRecord(value) ? mapEntries(value, writeNumbers) : value
}
/** Changes all lists in a value. */
function mapLists(value: unknown, change: (list: unknown[]) => unknown[]): unknown {
  if (Array.isArray(value)) return change(value.map((one) => mapLists(one, change)))
  return isRecord(value) ? mapEntries(value, (one) => mapLists(one, change)) : value
}
/** Adds an empty entry to each list of records. */
const addEmpty = (value: unknown) => mapLists(value, (list) => (list.some(isRecord) ? [...list, null] : list))
const dropEmpty = (value: unknown) => mapLists(value, (list) => list.filter((one) => one !== null))
/** Changes each value of a record. Those that become undefined are left out. */
const mapEntries = (record: Params, change: (value: unknown, key: string) => unknown): Params =>
  Object.fromEntries(
    Object.entries(record).flatMap(([key, one]) => {
      const value = change(one, key)
      return value === undefined ? [] : [[key, value]]
    }),
  )
/** Params that turn devices on and off. */
const powerParams = ['switch', 'power', 'state', 'mainswitch', 'fan']
/** Turns on all that is off in a device's params. */
const turnOn = (params: Params): Params =>
  mapEntries(params, (one, key) => (powerParams.includes(key) && one === 'off' ? 'on' : one))
/** Replaces all numbers by null, or leaves them out. */
const removeNumbers = (params: Params, nothing: null | undefined): Params =>
  mapEntries(params, (one) => (typeof one === 'number' ? nothing : one))

const roles = ['button', 'radio', 'switch', 'slider'] as const
/** How many controls of each role are pressed. */
const maxControls = { page: 4, settings: 30 }
const attributes = ['aria-label', 'aria-checked', 'aria-pressed', 'aria-valuetext', 'aria-valuenow']

/** Returns all texts on the page, also those for screen readers. */
const readScreen = (): string[] =>
  [...document.body.querySelectorAll('*')]
    .flatMap((element) => [
      ...[...element.childNodes].filter((node) => node instanceof Text).map(({ data }) => data),
      ...attributes.map((name) => element.getAttribute(name)),
    ])
    .flatMap((text) => (text === null ? [] : text.replace(/twin \d+/, 'its id')))

/** A page with its params. */
interface Place {
  name: string
  params?: Params
}
/** What a page has shown and done. */
interface Visit {
  shows: string[]
  /** The commands that each control has sent, by its label. */
  sent: Params
  /** The pages that its controls have opened. */
  leadsTo: Place[]
  /** Why the page has failed. */
  fault?: string
}
const settings = 'DeviceSettingScreen'

/** Opens pages, presses their controls, and notes what is sent to devices. */
class Visitor {
  /** All commands that devices have got. */
  private readonly sent: Params[] = []
  /** The time at which each page is opened. */
  private readonly start = Date.now()
  constructor() {
    const recordCommand = async (_: unknown, params: Params) => {
      this.sent.push(params)
      return { error: 0 }
    }
    for (const operator of [OperatorUtils, RequestQueueOperator])
      vi.spyOn(operator, 'handleWithVibrate').mockImplementation(recordCommand as never)
    vi.spyOn(OperatorUtils, 'handle').mockImplementation(recordCommand as never)
  }

  /** Opens a page and presses its controls whose label `isMeant`. */
  async visit(thing: Thing, place: Place, isMeant: (label: string) => boolean): Promise<Visit> {
    try {
      return await this.tryAll(thing, place, isMeant)
    } catch (error) {
      cleanup()
      return { shows: [], sent: {}, leadsTo: [], fault: (error as Error).message }
    }
  }
  /** Opens a page and presses what it has, each once, and "Save" in the end. */
  private async tryAll(thing: Thing, { name, params }: Place, isMeant: (label: string) => boolean): Promise<Visit> {
    const Page = await getPage(name)
    const found: Visit = { shows: [], sent: {}, leadsTo: [] }
    if (!Page) return found
    vi.setSystemTime(this.start)
    let page!: ReturnType<typeof openPage>
    await act(async () => void (page = openPage(Page, thing, params)))
    // parts of the page load later, and its requests get no answer
    for (const time of [0, 0, 5000, 5000])
      await act(async () => {
        await vi.dynamicImportSettled()
        await vi.advanceTimersByTimeAsync(time)
      })
    found.shows = readScreen()
    const press = async (label: string, work: () => void) => {
      const before = this.sent.length
      await act(async () => {
        work()
        await vi.advanceTimersByTimeAsync(2100) // taps wait for the next
      })
      if (this.sent.length > before) found.sent[label] = this.sent.slice(before)
    }
    for (const role of roles) {
      let controls = screen.queryAllByRole(role) // which takes its time: only a press makes them others
      for (let place = 0; place < maxControls[name === settings ? 'settings' : 'page']; place++) {
        const control = controls[place]
        if (!control) break
        const label = control.getAttribute('aria-label') ?? ''
        if (!isMeant(label)) continue
        await press(`${role} ${place} ${label}`, () => {
          if (role === 'slider')
            for (const type of ['keyDown', 'keyUp'] as const) fireEvent[type](control, { key: 'ArrowUp' })
          else fireEvent.click(control)
        })
        controls = screen.queryAllByRole(role)
      }
    }
    const { headerRight } = page.navigation.setOptions.mock.lastCall?.[0] ?? {}
    const save = headerRight && isMeant('Save') && render(headerRight()).container.querySelector('[role=button]')
    if (save) await press('Save', () => fireEvent.click(save))
    const { push, navigate } = page.navigation
    found.leadsTo = [...push.mock.calls, ...navigate.mock.calls].map(([next, more]) => ({ name: next, params: more }))
    cleanup()
    return found
  }
}

/** Counts pages and controls that many types share, to leave them out after the second time. */
class SharedParts {
  private readonly counts = new Map<string, number>()
  /** Whether this part was tested twice already. Counts each call. */
  isKnown(name: string): boolean {
    const count = (this.counts.get(name) ?? 0) + 1
    this.counts.set(name, count)
    return count > 2
  }
}

/** Reduces a visit to what can be compared: of the opened pages only the names. */
const summarise = ({ leadsTo, ...visit }: Visit) => ({
  ...visit,
  leadsTo: [...new Set(leadsTo.map(({ name }) => name))],
})
/** Whether two visits are the same, but for numbers that were sent as texts, and empty entries that were sent back. */
const isSameVisit = (one: Visit, other: Visit): boolean =>
  isSame(dropEmpty(writeNumbers(summarise(one))), dropEmpty(writeNumbers(summarise(other))))

/** Buttons that change a number by one step. */
const steps = ['Warmer', 'Cooler']
const isStep = (label: string): boolean => steps.includes(label)

/**
 * Looks at each type's page, its settings, and the pages behind them, with its numbers as numbers and as texts. Returns
 * where that makes a difference, and where a step counts from what isn't known.
 */
export async function compareForms(rows: readonly TemplateRow[], types: readonly Item[]): Promise<unknown[]> {
  const items = types.flatMap(({ params = {}, ...type }, place) => {
    const on = turnOn(params)
    const forms = [on, addEmpty(writeNumbers(on)) as Params, removeNumbers(on, null), removeNumbers(on, undefined)]
    // ids of their own: the app remembers what it has seen of others
    return forms.map((form, index): Item => {
      const tags = (index === 1 ? addEmpty(writeNumbers(type.tags)) : type.tags) as Params
      return { ...type, name: 'Device', deviceid: `twin ${place * forms.length + index}`, params: form, tags }
    })
  })
  const { things } = aHome(rows, ...items)
  const visitor = new Visitor()
  const sharedParts = new SharedParts()
  const wrong: unknown[] = []
  vi.useFakeTimers({ shouldAdvanceTime: true })

  /** Compares a page of the two devices. Returns the pages to which it leads. */
  const compare = async (numbers: Thing, texts: Thing, [place, twin]: readonly [Place, Place]) => {
    const pressed = new Set<string>()
    const { name } = place
    const usual = await visitor.visit(numbers, place, (label) => {
      const isMeant = name !== settings || !sharedParts.isKnown(label)
      if (isMeant) pressed.add(label)
      return isMeant
    })
    const wasPressed = (label: string) => pressed.has(label)
    const odd = await visitor.visit(texts, twin, wasPressed)
    /** Compares them again, as a page may show something only the first time. */
    const lookAgain = async () =>
      isSameVisit(await visitor.visit(numbers, place, wasPressed), await visitor.visit(texts, twin, wasPressed))
    if (usual.fault || !(isSameVisit(usual, odd) || (await lookAgain())))
      wrong.push({ uiid: numbers.uiid, name, usual: summarise(usual), odd: summarise(odd) })
    const [behind, twins] = [usual, odd].map(
      ({ leadsTo }) => new Map(leadsTo.toReversed().map((next) => [next.name, next])),
    )
    return {
      hasSteps: usual.shows.some(isStep),
      behind: [...behind!.values()].flatMap((next) => {
        const other = twins!.get(next.name)
        return other ? [[next, other] as const] : []
      }),
    }
  }
  for (let index = 0; index < things.length; index += 4) {
    const [numbers, texts, ...unknown] = things.slice(index, index + 4) as [Thing, Thing, ...Thing[]]
    const { advertiseSupport, device, detailTemplate } = numbers.template
    if (advertiseSupport || device.advertiseSupport) continue // what is called out is never the same twice
    const page = await compare(numbers, texts, [detailTemplate, detailTemplate])
    const own = await compare(numbers, texts, [{ name: settings }, { name: settings }])
    for (const places of [...page.behind, ...own.behind])
      if (!sharedParts.isKnown(places[0].name)) await compare(numbers, texts, places)
    for (const thing of page.hasSteps ? unknown : []) {
      const { sent } = await visitor.visit(thing, detailTemplate, isStep)
      if (Object.keys(sent).length) wrong.push({ uiid: thing.uiid, params: thing.unwatchedParams, sent })
    }
  }
  return wrong
}
