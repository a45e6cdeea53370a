import { act, fireEvent, render, screen } from '@testing-library/react'
import type { ComponentType } from 'react'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { RequestQueueOperator } from '../../connectivity/operator/RequestQueueOperator'
import { aHome } from '../../things/kits/aHome'
import type { Thing } from '../../things/model/Thing'
import { SceneEffectiveDateTime } from '../../things/scenes/SceneEffectiveDateTime'
import type { Params } from '../../things/templates/template'
import * as cloud from '../../things/timers/cloudTimers'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { AutoMode } from './autoControl/AutoMode'
import { overlap } from './autoControl/window'
import AutoControlListScreen from './probeSwitch/AutoControlListScreen'
import ConfigAutoControlScreen from './probeSwitch/ConfigAutoControlScreen'
import { type AutoControlEntry, toAutoMode } from './probeSwitch/entries'
import type { NEW_TEMP_HUMIDITY_PROTOCOL } from './probeSwitch/protocol'
import templates from './templates'
import AutoControlPeriodListScreen from './thermoSwitch/AutoControlPeriodListScreen'
import AutoModeScreen from './thermoSwitch/AutoModeScreen'
import { PeriodList } from './thermoSwitch/PeriodList'
import type { CloudTimerPeriod } from './thermoSwitch/periods'
import type { TEMPERATURE_HUMIDITY_PROTOCOL } from './thermoSwitch/protocol'
import { widen } from './thermoSwitch/widen'

let toasts: unknown[]
let ask: ReturnType<typeof vi.spyOn>
beforeEach(() => {
  toasts = []
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void toasts.push(text))
  ask = vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(true)
})
afterEach(() => void vi.restoreAllMocks())

const insets = { top: 0, bottom: 0, left: 0, right: 0 }
async function open(Screen: ComponentType<any>, params: object) {
  const navigation = { setOptions: vi.fn(), push: vi.fn(), pop: vi.fn(), goBack: vi.fn(), isFocused: () => true }
  await act(async () => {
    render(
      <SafeAreaInsetsContext value={insets}>
        <Screen navigation={navigation} route={{ params }} />
      </SafeAreaInsetsContext>,
    )
  })
  const save = async () => {
    const { container, unmount } = render(navigation.setOptions.mock.lastCall![0].headerRight())
    await act(async () => void fireEvent.click(container.querySelector('[role=button]')!))
    await act(async () => new Promise((done) => setTimeout(done, 5)))
    unmount()
  }
  return { navigation, save }
}

const limits = (high: number, low: number) => [
  { targetHigh: high, reaction: { switch: 'on' } },
  { targetLow: low, reaction: { switch: 'off' } },
]

it('hands the relay to the temperature: first inching ends, then the limits go out in degrees Celsius', async () => {
  const { things, sent } = aHome(templates, { uiid: 15, params: { pulse: 'on', targets: [] } })
  const [thing] = things
  const protocol = thing!.protocol as TEMPERATURE_HUMIDITY_PROTOCOL
  expect([protocol.isOn(), protocol.DEVICE_TYPE, protocol.TARGETS, protocol.unit]).toEqual([false, 'normal', [], 'c'])
  protocol.changeUnit()
  const { navigation, save } = await open(AutoModeScreen, { thing })
  await save()
  expect(toasts).toEqual(['Enter a limit first'])

  fireEvent.click(screen.getByRole('button', { name: 'Temperature above' }))
  const { AutoMode: mode, callBack } = navigation.push.mock.lastCall![1]
  const edited: AutoMode = mode.copy()
  edited.take({ highValue: 86 })
  act(() => callBack(edited))
  ask.mockResolvedValueOnce(false)
  await save()
  expect(sent).toEqual([])
  await save()
  expect(sent).toEqual([{ pulse: 'off' }, { mainSwitch: 'on', deviceType: 'temperature', targets: limits(30, 30) }])
  expect([protocol.MAIN_SWITCH, protocol.DEVICE_TYPE, protocol.TARGETS]).toEqual(['on', 'temperature', limits(30, 30)])
  expect(navigation.pop).toHaveBeenCalledOnce()
})

it('opens with what the device has, and switches it off alone', async () => {
  const params = { deviceType: 'normal', targets: limits(30, 20), currentTemperature: 21, currentHumidity: 40 }
  const { things, sent } = aHome(templates, { uiid: 15, params })
  const { save } = await open(AutoModeScreen, { thing: things[0] })
  expect(screen.getByRole('switch', { name: 'Enabled' }).getAttribute('aria-checked')).toBe('false')
  await save()
  expect(sent).toEqual([{ deviceType: 'normal', mainSwitch: 'off' }])
})

it('begins with the reading that its probe gives', async () => {
  const { things } = aHome(templates, { uiid: 15, params: { currentTemperature: 'unavailable', currentHumidity: 40 } })
  await open(AutoModeScreen, { thing: things[0] })
  expect(screen.getByText('Humidity above')).toBeTruthy()
})

const aPeriod = (tid: string): CloudTimerPeriod => ({
  tid,
  spanType: 'range',
  startAt: '08:00',
  endAt: '20:00',
  days: [1, 2],
  startDo: { deviceType: 'temperature', targets: limits(30, 20) as never },
})
/** The cloud's list as all phones see it. */
function aCloud(...timers: CloudTimerPeriod[]) {
  const data = { enable: true, spanInfo: { timers } }
  vi.spyOn(cloud, 'getCloudTimerList').mockImplementation(async () => ({ error: 0, data: structuredClone(data) }))
  const post = vi.spyOn(cloud, 'postCloudTimerList').mockImplementation(async ({ spanInfo }: Params) => {
    data.spanInfo = spanInfo
    return { error: 0, data: structuredClone(data) }
  })
  return { data, post }
}

it('changes one period of the list as it is in the cloud now', async () => {
  const { things, sent } = aHome(templates, { uiid: 15, params: { pulse: 'on' } })
  const thing = things[0]!
  const { data, post } = aCloud()
  const list = new PeriodList(thing, 'autoControl')
  await list.load()
  const midnight = { startTime: { startHour: 0, startMin: 0 }, stopTime: { endHour: 0, endMin: 0 } }
  const effectiveDateTime = widen(new SceneEffectiveDateTime({ type: 'range', ...midnight, weeks: [1, 2] }))
  const mode = new AutoMode({ highValue: 86, lowValue: 68, effectiveDateTime })
  const submit = (kind: 'add' | 'edit') =>
    list.change(kind, mode.tid, (periods) =>
      list.protocol.getSendCloudTimerParams(thing.deviceid, mode, 'f', periods, kind),
    )
  expect(await submit('add')).toBe(true)
  const startDo = { deviceType: 'temperature', targets: limits(30, 20) }
  const first = { tid: expect.any(String), spanType: 'any', startAt: '00:00', endAt: '00:00', days: [0, 1], startDo }
  expect(post.mock.lastCall![0]).toMatchObject({ feature: 'autoControl', type: 'week', spanInfo: { timers: [first] } })
  expect([sent, ask.mock.calls.length]).toEqual([[{ pulse: 'off' }], 1])

  data.spanInfo.timers.push(aPeriod('of another phone'))
  mode.tid = data.spanInfo.timers[0]!.tid
  mode.take({ highValue: 95 })
  await submit('edit')
  expect(data.spanInfo.timers.map(({ startDo: action }) => action!.targets[0]!.targetHigh)).toEqual([35, 30])

  data.spanInfo.timers = [aPeriod('of another phone')]
  expect(await submit('edit')).toBe(false)
  expect(toasts).toEqual(['This was changed on another phone. Open it again.'])
})

it('keeps the editor open when the cloud refuses', async () => {
  const { things } = aHome(templates, { uiid: 15 })
  const { post } = aCloud(aPeriod('1'))
  const { navigation } = await open(AutoControlPeriodListScreen, { thing: things[0] })
  expect(screen.getByText(/When temperature is above 30℃: on/)).toBeTruthy()
  fireEvent.click(screen.getByRole('button', { name: '08:00-20:00' }))
  const { onSubmitAutoControl } = navigation.push.mock.lastCall![1]
  const editor = { pop: vi.fn() }
  const mode = new AutoMode({ tid: '1', highValue: 30, lowValue: 20 })
  post.mockResolvedValueOnce({ error: 500 } as never)
  await act(async () => onSubmitAutoControl(mode, editor))
  expect(editor.pop).not.toHaveBeenCalled()
  await act(async () => onSubmitAutoControl(mode, editor))
  expect(editor.pop).toHaveBeenCalledOnce()
})

const anEntry = (effTime: Partial<AutoControlEntry['effTime']> = {}, more: Params = {}): AutoControlEntry => ({
  deviceType: 'temperature',
  targets: [
    { high: 30, reaction: { switch: 'on' } },
    { low: 20, reaction: { switch: 'off' } },
  ],
  effTime: { spanType: 'range', days: [1], from: '22:00', to: '06:00', ...effTime },
  ...more,
})
const readings = { currentTemperature: 21, currentHumidity: 50, sensorType: 'AM2301' }
function aProbeSwitch(params: Params = {}) {
  const { things, sent } = aHome(templates, { uiid: 181, params: { ...readings, ...params } })
  vi.spyOn(RequestQueueOperator, 'request').mockImplementation(async (thing, next) => {
    sent.push(next)
    thing.updateParams(next)
    return { error: 0 }
  })
  return { thing: things[0] as Thing, protocol: things[0]!.protocol as NEW_TEMP_HUMIDITY_PROTOCOL, sent }
}

it('runs on the day that was chosen, wherever the phone is', () => {
  vi.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(300) // New York
  const stored = anEntry({ days: [2], from: '03:00', to: '11:00' }, { enable: true, finalStateOfRelay: 'stay' })
  const { thing, protocol } = aProbeSwitch({ autoControl: [stored] })
  const mode = toAutoMode(thing, false, 0, stored)
  expect([mode.effectiveDateTime.getStartTimeStr(), mode.effectiveDateTime.weeks]).toEqual(['22:00', [2]])
  expect(protocol.getAutoControlParams(mode, 'edit')).toEqual({ autoControl: [stored] })
  mode.take({ highValue: 31 })
  expect(protocol.getAutoControlParams(mode, 'edit').autoControl[0]).toMatchObject({
    effTime: stored.effTime,
    targets: [{ high: 31 }, { low: 20 }],
  })
})

it.each([
  [true, { days: [1] }, { days: [2], from: '05:00', to: '07:00' }],
  [false, { days: [1] }, { days: [2], from: '06:00', to: '07:00' }],
  [true, { days: [6] }, { days: [0], from: '00:00', to: '01:00' }],
  [true, { days: [1] }, { spanType: 'any', days: [2] }],
  [false, { days: [1] }, { spanType: 'any', days: [3] }],
])('%s: two times share a minute of the week', (isShared, one, other) => {
  expect(overlap(anEntry(one).effTime, anEntry(other).effTime)).toBe(isShared)
})

it('lists its rules, keeps one of them on, and hits no other when the list has changed', async () => {
  vi.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(0)
  const explain = vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue({} as never)
  const autoControl = [anEntry({}, { enable: true }), anEntry({ days: [3] }, { enable: false })]
  const { thing, protocol, sent } = aProbeSwitch({ autoControl, autoControlEnabled: 1 })
  const { navigation } = await open(AutoControlListScreen, { thing, useUTCTime: true, onPressEnableAutoCtl: vi.fn() })
  expect(screen.getAllByText('22:00-(+1)06:00')).toHaveLength(2)
  await act(async () => void fireEvent.click(screen.getAllByRole('switch')[0]!))
  expect([explain.mock.lastCall![0].title, sent]).toEqual([expect.stringContaining('at least one'), []])

  fireEvent.click(screen.getAllByRole('button', { name: '22:00-(+1)06:00' })[0]!)
  const { onPressDelete } = navigation.push.mock.lastCall![1]
  const mode = toAutoMode(thing, false, 0, autoControl[0])
  act(() => thing.updateParams({ autoControl: [...autoControl].reverse() }))
  const editor = { pop: vi.fn() }
  await act(async () => onPressDelete(mode, editor))
  expect([editor.pop.mock.calls.length, protocol.autoControl.length, sent]).toEqual([0, 2, []])
})

it('says what a rule lacks', async () => {
  vi.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(0)
  const { thing } = aProbeSwitch({ autoControl: [anEntry()], currentHumidity: 'unavailable' })
  const onSubmitAutoControl = vi.fn()
  const { navigation, save } = await open(ConfigAutoControlScreen, { thing, onSubmitAutoControl })
  fireEvent.click(screen.getByRole('button', { name: 'Temperature above' }))
  const { AutoMode: mode } = navigation.push.mock.lastCall![1] as { AutoMode: AutoMode }
  const tries: Partial<AutoMode>[] = [
    {},
    { highValue: 30 },
    { lowValue: 30 },
    { lowValue: 35 },
    { lowValue: 20, controlType: 'humidity' },
    { controlType: 'temperature' }, // all day, and another holds by night
    { effectiveDateTime: new SceneEffectiveDateTime({ type: 'any', weeks: [5] }) },
  ]
  for (const one of tries) {
    act(() => mode.take(one))
    await save()
  }
  expect(toasts).toEqual([
    'Enter a limit first',
    'Please fill this in',
    'The two can’t be the same',
    'The upper limit has to be above the lower one',
    'No sensor is connected',
    'Another entry is active at this time',
  ])
  expect(onSubmitAutoControl).toHaveBeenCalledOnce()
})
