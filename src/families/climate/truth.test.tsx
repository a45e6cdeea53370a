/*
 * Checks that the pages, cards and scenes of climate devices tell the truth: about silent devices,
 * failed probes, empty tanks and commands still without an answer. Tests build devices with
 * `aHome`, open a real page with `openPage`, press what a user would press, and compare the words
 * on the screen or the commands sent. Toasts are collected in one shared array instead of being
 * shown. The last two tests use a simulated cloud that stays silent, with a fake clock that they
 * move themselves.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, it, test, vi } from 'vitest'
import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { cloudTransport } from '../../connectivity/operator/cloudTransport'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { addTransport } from '../../connectivity/operator/transport'
import { WsManager } from '../../connectivity/socket/WsManager'
import { RequestQueueOperator } from '../../connectivity/operator/RequestQueueOperator'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { openPage } from '../../things/detail/openPage'
import { aHome } from '../../things/kits/aHome'
import type { Thing } from '../../things/model/Thing'
import type { SceneOperationClass } from '../../things/scenes/sceneContract'
import type { Params } from '../../things/templates/template'
import * as sheets from '../../ui/lists/openSheet'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import humidifier from './humidifier/page'
import climate from './module'
import AutoControlListScreen from './probeSwitch/AutoControlListScreen'
import type { AutoControlEntry } from './probeSwitch/entry'
import { toAutoMode } from './probeSwitch/entries'
import probeSwitch from './probeSwitch/page'
import ceilingFan from './radioFan/ceiling/page'
import { measuringSwitchScenes } from './scenes'
import templates from './templates'
import TempHumiPushScreen from './thermoSwitch/TempHumiPushScreen'
import thermoSwitch from './thermoSwitch/page'
import valve from './valve/page'

/**
 * Shared by the tests and emptied in place before each one, because the mock below keeps pushing
 * to this same array.
 */
const toasts: unknown[] = []
beforeEach(() => {
  toasts.length = 0
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void toasts.push(text))
})
// Real timers come back here because `aSlowCloud` installs fake ones, which would stall a later
// test that waits for real time.
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test('the page of a device that has reported nothing says neither “On” nor “Off”', async () => {
  const { things } = aHome(templates, ...templates.map(({ uiid }) => ({ uiid })))
  const silent = things.filter(({ protocol }) => protocol.isReported === false)
  // Guards against an empty pass: if the filter found no silent devices, the loop wouldn't run and
  // `claims` would be empty anyway.
  expect(silent.length).toBeGreaterThan(10)
  const claims: string[] = []
  for (const thing of silent) {
    const page = await (climate.screens as Record<string, () => Promise<{ default: never }>>)[
      thing.template.detailTemplate.name
    ]!()
    await act(async () => void openPage(page.default, thing))
    // Matches a state at the start of a text, either alone or followed by " ·". "Off" and "Off ·
    // 21" count as claims, but "Offline" doesn't.
    const said = screen.queryAllByText(/^(On|Off|Idle|Heating|Warm enough|Needs attention)( ·|$)/)
    claims.push(...said.map(({ textContent }) => `${thing.uiid} ${textContent}`))
    // Removes the page before the next one opens, as `screen` searches the whole document and
    // would blame one device for another's words.
    cleanup()
  }
  expect(claims).toEqual([])
}, 30_000)

const noProbe = 'No probe: automatic control doesn’t work'
const faulty = { sensorType: 'errorType', currentTemperature: 'unavailable', currentHumidity: 'unavailable' }
const rule: AutoControlEntry = {
  deviceType: 'temperature',
  targets: [{ high: 25, reaction: { switch: 'off' } }],
  effTime: { spanType: 'any', days: [1], from: '00:00', to: '01:00' },
}
// The two types store the same limit, off at 25, in different shapes: 15 keeps `targets` beside
// its main switch, 181 a list of rules with a flag that enables them.
test.each([
  [15, thermoSwitch, { deviceType: 'temperature', mainSwitch: 'on', targets: rule.targets }],
  [181, probeSwitch, { autoControlEnabled: 1, autoControl: [rule] }],
])('when the probe of type %i fails, its page and card no longer show limits', async (uiid, page, control) => {
  const [thing] = aHome(templates, { uiid, params: { switch: 'on', currentTemperature: 20, ...control } }).things
  const { listItemComponent } = thing!.template.listItemTemplate
  const navigation = { navigate: vi.fn() } as never
  await act(async () => void openPage(page, thing))
  // The card is rendered beside the page, not instead of it, so the queries below see both.
  await act(async () => void render(<>{listItemComponent!(thing!, navigation)}</>))
  expect(screen.queryByText(noProbe)).toBeNull()
  await act(async () => thing!.updateParams(faulty))
  // Two notes are expected, one from the page and one from the card. "above 25" would come from
  // the `high` of the rule, which must no longer be shown.
  expect([screen.getAllByText(noProbe).length, screen.queryByText(/above 25/)]).toEqual([2, null])
})

it('switches automatic control on with the first rule, if the user had wanted it before there was a rule', async () => {
  const readings = { currentTemperature: 21, currentHumidity: 50, sensorType: 'AM2301' }
  const [thing] = aHome(templates, {
    uiid: 181,
    params: { ...readings, autoControl: [], autoControlEnabled: 0 },
  }).things
  const sent: Params[] = []
  // Records each request and applies it to the device at once, so the screens go on from the new
  // state as if the device had confirmed it.
  vi.spyOn(RequestQueueOperator, 'request').mockImplementation(async (device, next) => {
    sent.push(next)
    device.updateParams(next)
    return { error: 0 }
  })
  const page = openPage(probeSwitch, thing)
  await act(async () => void fireEvent.click(screen.getByRole('switch', { name: 'Automatic control' })))
  // Takes the params with which the page opened the list of rules, after the switch was pressed
  // with no rule present. The list gets them unchanged, so a wish passed on by the page reaches
  // it.
  const [, params] = page.navigation.navigate.mock.lastCall!
  cleanup()
  const list = openPage(AutoControlListScreen, thing, params)
  const save = async (days: number[]) => {
    await act(async () => void fireEvent.click(screen.getByText('Add')))
    const mode = toAutoMode(thing!, false, 0)
    mode.set({ highValue: 30, lowValue: 20 })
    Object.assign(mode.effectiveDateTime, { weeks: days })
    const editor = { isFocused: () => true, goBack: vi.fn() }
    await act(async () => list.navigation.push.mock.lastCall![1].onSubmitAutoControl(mode, editor))
  }
  await save([2])
  await save([4])
  // The first save sends the rule and then switches automatic control on; the second sends just
  // its rule. Comparing the first key of each request is enough to show this order.
  expect(sent.map((one) => Object.keys(one)[0])).toEqual(['autoControl', 'autoControlEnabled', 'autoControl'])
  expect(thing!.protocol.getReported('autoControlEnabled')).toBe(1)
})

it('offers no reading that the probe doesn’t give', async () => {
  const params = { currentTemperature: 48.5, currentHumidity: 'unavailable', sensorType: 'DS18B20' }
  const device = aHome(templates, { uiid: 15, params }).things[0]!
  const operations = Object.entries(measuringSwitchScenes.conditionOperations) as [string, SceneOperationClass][]
  const navigation = { push: vi.fn() } as never
  const renderPickers = (value?: object) =>
    operations.map(([key, Operation]) => {
      // `value` is left out rather than passed as undefined, so the first rendering is that of a
      // new condition.
      const operation = new Operation({ key, device, ...(value && { value }) })
      return <div key={key}>{operation.renderConditionPicker(vi.fn(), device, navigation)}</div>
    })
  const { rerender } = render(<>{renderPickers()}</>)
  for (const name of ['Humidity', 'Humidity difference']) fireEvent.click(screen.getByRole('button', { name }))
  // Both humidity pickers refuse with a toast, and the two text fields belong to the remaining
  // pickers. After the rerender with a stored value there are four fields.
  expect([screen.getAllByRole('textbox').length, toasts]).toEqual([2, Array(2).fill('No sensor is connected')])
  rerender(<>{renderPickers({ minValue: 60 })}</>) // a condition from before can be taken back
  expect(screen.getAllByRole('textbox')).toHaveLength(4)
  cleanup()
  openPage(TempHumiPushScreen, device, { name: 'Notices' } as never)
  fireEvent.click(screen.getByRole('switch', { name: 'Humidity' }))
  // The same refusal on the notices page makes a third toast, and the missing "Above" shows that
  // no limit was opened.
  expect([toasts.length, screen.queryByText('Above')]).toEqual([3, null])
})

it('a humidifier’s page says that it runs dry, and can turn it off', async () => {
  const { things, sent } = aHome(templates, { uiid: 19, params: { switch: 'on', water: 0 } })
  openPage(humidifier, things[0])
  screen.getByText(/^It’s running without water/)
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Turn off' })))
  // The command goes out asynchronously, so the test waits for it. `water` is still 0 afterwards,
  // which is why the page then speaks of the empty tank and no longer of running.
  await vi.waitFor(() => expect(sent).toEqual([{ mode: 'normal', switch: 'off' }]))
  screen.getByText(/^The tank is empty/)
})

it('shows what another phone has set on a ceiling fan, and the choices in words', async () => {
  const running = { mainSwitch: true, fanSwitch: true, speed: 2 }
  const [thing] = aHome(templates, { uiid: 189, tags: { functionCheckOrNot: running } }).things as [Thing]
  netWorkStore.network.isNetConnected = true
  const tags = { functionCheckOrNot: { mainSwitch: false, fanSwitch: false, speed: null } }
  // Keeps the promise's resolver, so the test decides when the cloud answers: the page first shows
  // the stored speed 2, then the null that the other phone left.
  let answer!: (value: never) => void
  vi.spyOn(ThingHttp, 'getSingleThing').mockReturnValue(new Promise((done) => (answer = done)))
  await act(async () => void openPage(ceilingFan, thing))
  screen.getByRole('button', { name: 'Speed, Speed 2' })
  await act(async () => answer({ error: 0, thingList: [{ itemData: { deviceid: thing.deviceid, tags } }] } as never))
  screen.getByRole('button', { name: 'Speed' })
})

/** A cloud that receives commands but never answers. */
function aSlowCloud(key: string): unknown[] {
  vi.useFakeTimers()
  addTransport(cloudTransport)
  netWorkStore.network.isNetConnected = true
  vi.spyOn(WsManager, 'isReady', 'get').mockReturnValue(true)
  const asked: unknown[] = []
  // Keeps just the value under `key`, so the lists compared later read like the user's presses.
  vi.spyOn(WsManager, 'send').mockImplementation(({ data }) => void asked.push((data['params'] as Params)[key]))
  return asked
}

test.each([
  [181, { switch: 'off' }, /^Device 0/, 'switch'],
  [127, { switch: 'on', childLock: 'off' }, /^Child lock/, 'childLock'],
  [1769, { power: 'on' }, /^Device 0/, 'power'],
])('%i: two presses before the answer leave it as it was', async (uiid, params, name, key) => {
  const asked = aSlowCloud(key)
  const thing = aHome(templates, { uiid, params, deviceid: `pressed ${uiid}` }).things[0]!
  // Has to follow `aHome`, which puts the mock in place. With the real handler back, commands
  // travel through the transport to the silent cloud.
  vi.mocked(OperatorUtils.handle).mockRestore() // which would answer at once
  const load = climate.screens![thing.template.detailTemplate.name as 'Uiid181_DetailScreen']!
  openPage((await load()).default, thing)
  for (const _ of ['there', 'back']) {
    await act(async () => void fireEvent.click(screen.getAllByRole('switch', { name })[0]!))
    // Moves the fake clock on, so that the first command is on its way before the second press,
    // still without an answer.
    await act(async () => void (await vi.advanceTimersByTimeAsync(700)))
  }
  // The second press must undo the first although the device still reports its old state. From
  // "on" that means off, then on; a toggle based on the last report would send "off" twice.
  expect(asked).toEqual(params[key as never] === 'on' ? ['off', 'on'] : ['on', 'off'])
})

it('a valve’s mode can be changed back before the valve has answered', async () => {
  const asked = aSlowCloud('workMode')
  const thing = aHome(templates, { uiid: 7017, params: { workMode: '0' }, deviceid: 'a slow valve' }).things[0]!
  vi.mocked(OperatorUtils.handle).mockRestore()
  const choose = vi.spyOn(sheets, 'chooseInSheet')
  openPage(valve, thing)
  for (const mode of ['2', '0']) {
    choose.mockResolvedValue(mode)
    // The button is found as "Manual" for the second choice too, since the valve hasn't confirmed
    // mode 2.
    await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Manual' })))
    await act(async () => void (await vi.advanceTimersByTimeAsync(1300)))
  }
  // The second command equals the reported mode "0" and still has to be sent. Dropping it as
  // unchanged would leave the valve going to mode 2.
  expect(asked).toEqual(['2', '0'])
})
