import { act, cleanup, fireEvent, render } from '@testing-library/react'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { cloudTransport } from '../../src/connectivity/operator/cloudTransport'
import { OperatorUtils } from '../../src/connectivity/operator/OperatorUtils'
import { addTransport } from '../../src/connectivity/operator/transport'
import { WsManager } from '../../src/connectivity/socket/WsManager'
import { registerModules } from '../../src/core/registry'
import { netWorkStore } from '../../src/core/session/NetWorkStore'
import { modules } from '../../src/start/modules'
import { isBusy } from '../../src/things/command/onItsWay'
import { openPage } from '../../src/things/detail/openPage'
import { aHome } from '../../src/things/kits/aHome'
import type { Thing } from '../../src/things/model/Thing'
import { ThingsStore } from '../../src/things/model/ThingsStore'
import { waitForParts, loadSceneTypes } from '../../src/things/templates/later'
import { findOpenLayers } from '../../src/ui/overlays/layers'
import { getPage } from '../oddRecords/getPage'
import { readKinds } from '../simulatedTypes'
import { rows } from '../typeRows'

// A switch counts each press, however quickly they follow each other: in the list and on the page, for a device, its
// channels and its group. Each of the four test files here takes every fourth type, side by side.

const kinds = readKinds()
/** The type of Hue lights. They show no state until their bridge has been found. */
const behindBridge = 145
const bathHeater = 105
const allTypes = rows.map(({ uiid }) => uiid).filter((uiid) => kinds.has(uiid) && uiid !== behindBridge)

/** Lets the devices answer one command after the other, each after a moment. */
function answerSlowly(): void {
  vi.mocked(OperatorUtils.handle).mockRestore()
  let last: Promise<unknown> = Promise.resolve()
  vi.spyOn(WsManager, 'send').mockImplementation(({ data }, handler) => {
    last = last.then(async () => {
      await new Promise((done) => setTimeout(done, 2))
      act(() => void handler.handle({ error: 0, config: data['params'] } as never)) // some answer with their whole state
    })
  })
}

/** Creates two devices of each type, which form a group. */
async function fillHome(types: readonly number[]): Promise<readonly Thing[]> {
  const pairs = types.flatMap((uiid) => {
    const { params, ...kind } = kinds.get(uiid)!
    // the bath heater only counts as off once its functions are off, too
    const atRest = uiid === bathHeater ? { light: 0, warm1: 0 } : {}
    const device = { uiid, ...kind, params: { ...params, ...atRest }, devGroups: [{ groupId: `group ${uiid}` }] }
    return [device, device]
  })
  aHome(rows, ...pairs)
  const groups = types.map((uiid, place) => {
    const [id, mainDeviceId] = [`group ${uiid}`, `device ${2 * place}`]
    return { itemType: 3, itemData: { id, name: id, mainDeviceId } }
  })
  const load = ThingsStore.beginLoad()
  ThingsStore.saveThings([...ThingsStore.getLocalThingBuffer(), ...groups], load)
  ThingsStore.onFinishPage(load)
  await loadSceneTypes(ThingsStore.thingsList)
  await waitForParts()
  answerSlowly()
  return ThingsStore.thingsList
}

/** All switches. The key “On/off” of a remote isn't one: it has no state. */
const findSwitches = () => [
  ...document.querySelectorAll<HTMLElement>('[role=switch], [aria-label="On/off"][aria-pressed]'),
]
const readOn = (button: HTMLElement) =>
  (button.getAttribute('aria-checked') ?? button.getAttribute('aria-pressed')) === 'true'

/** Presses a switch several times. False if it doesn't end as it was pressed last, undefined if it asks a question. */
async function press(thing: Thing, place: number, times: number): Promise<boolean | undefined> {
  const before = readOn(findSwitches()[place]!)
  const wanted = times % 2 ? !before : before
  for (let count = 0; count < times; count++) await act(async () => void fireEvent.click(findSwitches()[place]!))
  const isAsWanted = () => readOn(findSwitches()[place]!) === wanted && !isBusy(thing)
  const expectEnd = () => expect(findOpenLayers().length > 0 || isAsWanted()).toBe(true)
  await vi.waitFor(expectEnd, { timeout: 5000, interval: 5 }).catch(() => undefined)
  const questions = findOpenLayers()
  act(() => questions.forEach((layer) => layer.close({ atOnce: true })))
  return questions.length ? undefined : isAsWanted()
}

/** Finds the switches that lose a press. Those that ask a question first are left out. */
async function findLostPresses(thing: Thing, where: string): Promise<{ count: number; lost: string[] }> {
  const lost: string[] = []
  let count = 0
  for (const [place, button] of findSwitches().entries()) {
    const name = button.getAttribute('aria-label')
    for (const times of [1, 2, 3]) {
      const isCounted = await press(thing, place, times)
      if (isCounted === undefined) break
      if (isCounted) count++
      else lost.push(`${thing.uiid} ${where}, ${name}: ${times} presses`)
    }
  }
  return { count, lost }
}

/** Lets the app believe that it is connected to the cloud. */
function simulateConnection(): void {
  addTransport(cloudTransport)
  for (const fact of ['isOpen', 'isReady'] as const) vi.spyOn(WsManager, fact, 'get').mockReturnValue(true)
  vi.spyOn(netWorkStore, 'network', 'get').mockReturnValue({ ...netWorkStore.network, isNetConnected: true })
  vi.spyOn(console, 'error').mockReturnValue()
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('no network')))
}

const testTimeout = 300_000 // each page is drawn
/** Tests that no switch loses a press; for every fourth type, from this place in the list on. */
export function testQuickPresses(part: number): void {
  beforeAll(() => registerModules(modules))
  beforeEach(simulateConnection)
  test('each switch ends as it was pressed last', { timeout: testTimeout }, async () => {
    const lost: string[] = []
    let count = 0
    const testSwitches = async (thing: Thing, where: string, renderView: () => unknown) => {
      await act(async () => void renderView())
      const found = await findLostPresses(thing, where)
      cleanup()
      lost.push(...found.lost)
      count += found.count
    }
    for (const thing of await fillHome(allTypes.filter((_, place) => place % 4 === part))) {
      const { groupThing, template, protocol, deviceid } = thing
      const isOtherOfPair = !groupThing && Number(deviceid.slice('device '.length)) % 2
      if (isOtherOfPair || (groupThing && !protocol.toggle)) continue
      const kind = groupThing ? 'group' : 'device'
      const { listItemComponent } = template.listItemTemplate
      await testSwitches(thing, `${kind} in the list`, () => render(<>{listItemComponent(thing, {} as never)}</>))
      const Page = (await getPage(template.detailTemplate.name))!
      await testSwitches(thing, `page of the ${kind}`, () => openPage(Page, thing))
    }
    expect(lost).toEqual([])
    expect(count).toBeGreaterThan(200)
  })
}
