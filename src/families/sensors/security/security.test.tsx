/*
 * Checks how security modes pass between the cloud, the hub's record on this phone and the pages.
 * The tests put the cloud's record in `cloud`: reads answer with a copy of it, and a stored change
 * replaces its modes, so the next read returns what was written. `sent` collects the stored
 * changes and `toasts` the messages to the user. Modes are counted from 0 in the code and from 1
 * in the record, so place 1 is `defences_2` and is armed while `current` is 2. A test that opens a
 * page without `aGuard` has to fill `cloud` itself.
 */
import { act, cleanup, fireEvent, render, renderHook, screen } from '@testing-library/react'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import { openPage } from '../../../things/detail/openPage'
import { aHome } from '../../../things/kits/aHome'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import type { Params } from '../../../things/templates/template'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import settingRows from '../settingRows'
import templates from '../templates'
import { buzzerForm, describeAlarm, limitAlarm } from './alarmForm'
import { cloudGuard } from './cloudModes'
import DefenceDelaySettingScreen from './DefenceDelaySettingScreen'
import { checkModeSensors } from './guard'
import { securityPage } from './page'
import { DefenceModeOperation } from './scenes'
import { SecurityHubScreen, SecurityLogScreen, SecurityModeScreen } from './screens'
import { SirenButton } from './SirenButton'
import { useArming } from './useArming'

/**
 * `aHome` numbers the devices by their position, so these ids hold only while the hub comes first,
 * followed by its devices in this order.
 */
const hubId = 'device 0'
/**
 * In this module `window` is a sensor's id and hides the browser's global of that name.
 */
const [window, door, button] = ['device 1', 'device 2', 'device 3']
/** A sensor in the hub's list of devices. */
const sensor = (deviceid: string, uiid = 3026) => ({ deviceid, uiid })

/** What the cloud has stored about the hub. It accepts every change. */
let cloud: { deviceFeature?: Params[]; params: Params }
/**
 * Bodies of the requests that store modes. Commands to arm or disarm don't appear here, nor do
 * those that `aHome` records.
 */
let sent: Params[]
let toasts: unknown[]
beforeEach(() => {
  sent = []
  toasts = []
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void toasts.push(text) as never)
  HttpErrorCodes.ports.showToast = (text) => toasts.push(text)
  // `cloud` is read at the time of the request, so a test can change it between two reads. The
  // copy keeps such a change out of a record that has already been delivered.
  vi.spyOn(ThingHttp, 'getSingleThing').mockImplementation(async () => ({
    thingList: [{ itemType: 1, itemData: structuredClone(cloud) }],
  }))
  // Stores the change as the hub's only scene, under the id “new” whatever id was sent. The answer
  // doesn't contain that id, so the app can learn it only by reading the record again.
  vi.spyOn(sceneHttp, 'deviceFeatureSetting').mockImplementation(async (body = {}) => {
    sent.push(body)
    cloud.deviceFeature = [{ sceneId: 'new', trigger: body['trigger'], operation: body['operation'] }]
    return { error: 0 }
  })
})

/** A hub with two window sensors and a button. `deviceFeature` holds its security modes. */
function aGuard(deviceFeature?: Params[]): Thing {
  // “unlisted” belongs to the hub, but the home below has no device with that id. It stands for a
  // sensor that the list of devices lacks.
  const subDevices = [sensor(window), sensor(door), sensor(button, 1000), sensor('unlisted')]
  cloud = { deviceFeature, params: { subDevices } }
  const { things } = aHome(
    templates,
    { uiid: 168, deviceFeature, params: { subDevices } },
    { uiid: 3026, params: { parentid: hubId } },
    { uiid: 3026, params: { parentid: hubId } },
    { uiid: 1000, params: { parentid: hubId } },
  )
  return things[0]!
}
/** Security modes of which “away” is armed, with these sensors. The user has named it “Fishing”. */
const away = (sensors: Params[]) => [
  { sceneId: 'old', trigger: { current: 2, defences_2: { name: 'Fishing', sensors, notify: false } }, operation: {} },
]

describe('modes that the cloud keeps', () => {
  // A hub without a scene still has usable modes: nameless, with notifications and without
  // sensors. The first change fills in the rest.
  it('creates the hub’s scene with the first change', async () => {
    const hub = aGuard()
    const mode = cloudGuard.getMode(hub, 0)
    expect([cloudGuard.getArmed(hub), mode.getKnown()]).toMatchObject([
      undefined,
      { name: '', notify: true, sensors: [] },
    ])
    // The callback gets the mode as just read and returns the whole new mode. Sensors have an `id`
    // here, but a `deviceid` in the stored record.
    await mode.change((fresh) => ({ ...fresh, sensors: [{ id: door, uiid: 3026 }] }))
    // Nothing was stored about the siren, so the change adds these defaults for the mode.
    const alarm = { deviceid: hubId, buzzerAlarm: { test: false, mode: 'keep', volume: 50, duration: 10 } }
    expect(sent).toEqual([
      {
        deviceid: hubId,
        trigger: { defences_1: { name: 'Home', sensors: [sensor(door)], notify: true } },
        operation: { defences_1: [alarm] },
      },
    ])
    // The id shows that the hub has read its record again after storing the change.
    expect(hub.deviceFeature.getDeviceSceneList()[0]!['sceneId']).toBe('new')
  })

  // What counts is the hub's own list: “unlisted” is in it and stays, “gone” isn't and is dropped.
  it('keeps sensors that another phone has added or that the list lacks, and drops those that have left the hub', async () => {
    const hub = aGuard(away([sensor(window), sensor('unlisted'), sensor('gone')]))
    const mode = cloudGuard.getMode(hub, 1)
    expect(mode.getKnown().sensors.map(({ id }) => id)).toEqual([window, 'unlisted'])
    // Another phone adds the door's sensor. This phone's record doesn't have it yet, so storing
    // the modes from here without a new read would remove it.
    cloud.deviceFeature = away([sensor(window), sensor('unlisted'), sensor('gone'), sensor(door)])
    await mode.change((fresh) => ({ ...fresh, name: 'Out' }))
    // An array has to match in length too, so this also proves that “gone” isn't sent.
    expect(sent[0]).toMatchObject({
      sceneId: 'old',
      trigger: {
        defences_2: { name: 'Out', notify: false, sensors: [window, 'unlisted', door].map((id) => sensor(id)) },
      },
    })
  })

  it('reports a refusal and a lost connection, and shows the real state', async () => {
    const hub = aGuard(away([sensor(door)]))
    const execute = vi.spyOn(sceneHttp, 'deviceFeatureExecute')
    // The first command is answered with an error code, the second gets no answer at all. Both
    // have to end as false with one toast each, and the mode stays armed as in the cloud.
    execute.mockResolvedValueOnce({ error: 12345 }).mockRejectedValueOnce(new Error('gone'))
    expect([await cloudGuard.arm(hub, 1, false), await cloudGuard.arm(hub, 1, false)]).toEqual([false, false])
    expect([toasts.length, cloudGuard.getArmed(hub)]).toEqual([2, 1])
    // The replaced command doesn't change `cloud`, so the disarmed state is set by hand before the
    // command succeeds.
    cloud.deviceFeature![0]!['trigger'].current = 0
    execute.mockResolvedValueOnce({ error: 0 })
    await cloudGuard.arm(hub, 1, false)
    expect(execute).toHaveBeenLastCalledWith({ sceneId: 'old', info: { defencesIndex: 2, status: 0 } })
    expect(cloudGuard.getArmed(hub)).toBeUndefined()
  })
  it('has armed and disarmed although the answers are lost', async () => {
    const hub = aGuard(away([sensor(door)]))
    // The command takes effect before its answer is lost. `status && defencesIndex` gives 0 for a
    // disarm and 2 for arming place 1, which is what `current` holds in each case.
    vi.spyOn(sceneHttp, 'deviceFeatureExecute').mockImplementation(async (body) => {
      const { defencesIndex, status } = body!['info']
      cloud.deviceFeature![0]!['trigger'].current = status && defencesIndex
      throw new Error('lost')
    })
    // The result follows from the state that is read afterwards, not from the failed request. As
    // the state is the desired one, the user gets no toast.
    expect([await cloudGuard.arm(hub, 1, false), cloudGuard.getArmed(hub)]).toEqual([true, undefined])
    expect([await cloudGuard.arm(hub, 1, true), cloudGuard.getArmed(hub)]).toEqual([true, 1])
    expect(toasts).toEqual([])
  })
  it('shows the last press, in whatever order the answers come', async () => {
    const hub = aGuard(away([sensor(door)]))
    const execute = vi.spyOn(sceneHttp, 'deviceFeatureExecute')
    const answers: (() => void)[] = []
    // The cloud takes each command at once, but its answer is held back until the test releases
    // it. Place 0 sets `current` to 1, then place 2 sets it to 3.
    execute.mockImplementation((body) => {
      const { defencesIndex: current } = body!['info']
      cloud.deviceFeature = [{ sceneId: 'old', trigger: { current }, operation: {} }]
      return new Promise((done) => answers.push(() => done({ error: 0 })))
    })
    const presses = [cloudGuard.arm(hub, 0, true), cloudGuard.arm(hub, 2, true)]
    // Answers the second press first. `toReversed` copies the list now, so both commands must
    // already have been sent; one that waited for the other would be missing and `presses` would
    // never settle.
    for (const answer of answers.toReversed()) {
      answer()
      await vi.waitFor(() => expect(cloudGuard.getArmed(hub)).toBe(2))
    }
    await Promise.all(presses)
    expect(cloudGuard.getArmed(hub)).toBe(2)
  })
  // A first successful read gives the state a time. One failed read after it is still passed over
  // in silence, the second brings up the time, and the next success clears it.
  it('says how old the state is after two requests without an answer', async () => {
    const hub = aGuard(away([sensor(door)]))
    await cloudGuard.refresh!(hub)
    const ask = vi.mocked(ThingHttp.getSingleThing).mockRejectedValue({ error: 500 })
    // Yields the text about the age only if the refresh rejects, so it relies on `refresh` passing
    // the failure on.
    const silence = () => cloudGuard.refresh!(hub).catch(() => cloudGuard.describeAge!(hub))
    expect([await silence(), await silence()]).toEqual(['', expect.stringMatching(/^Last update: \d\d:\d\d$/)])
    ask.mockResolvedValue({ thingList: [{ itemType: 1, index: 0, itemData: structuredClone(cloud) }] })
    await cloudGuard.refresh!(hub)
    expect(cloudGuard.describeAge!(hub)).toBe('')
  })
  // A record without `deviceFeature` doesn't mean that the hub has no modes. If it did, the change
  // would store the mode without its sensor; instead it is refused and nothing is sent.
  it('ignores an incomplete record, so that a mode keeps its sensors', async () => {
    const hub = aGuard(away([sensor(door)]))
    delete cloud.deviceFeature
    expect(await cloudGuard.getMode(hub, 1).change((fresh) => ({ ...fresh, notify: true }))).toBe(false)
    expect([sent, cloudGuard.getMode(hub, 1).getKnown().sensors.length]).toEqual([[], 1])
  })
  // Each part is judged by itself: “2” counts as the number 2, thus place 1, and a damaged mode or
  // entry doesn't cost the valid sensor beside it.
  it('reads the valid parts of incomplete records', () => {
    const [scene] = away([])
    const getArmed = (current: unknown) => cloudGuard.getArmed(aGuard([{ ...scene, trigger: { current } }]))
    expect([getArmed('2'), getArmed('odd')]).toEqual([1, undefined])
    const trigger = {
      defences_1: null,
      defences_2: { sensors: [null, 'odd', sensor(door)] },
      defences_3: { sensors: 7 },
    }
    const hub = aGuard([{ sceneId: 'old', trigger, operation: { defences_1: [null], defences_2: 'odd' } }])
    const sensors = [0, 1, 2].map((place) =>
      cloudGuard
        .getMode(hub, place)
        .getKnown()
        .sensors.map(({ id }) => id),
    )
    expect(sensors).toEqual([[], [door], []])
  })
})

it('a sensor that isn’t listed yet can trigger the alarm; a button can’t', async () => {
  // Borrows a sensor's template and enters it under another uiid, so the page has to recognise the
  // device by its template.
  const { default: template } = templates.find(({ uiid }) => uiid === 7003)!
  const rows = [...templates, { uiid: 7099, default: template }]
  const params = { parentid: hubId }
  const { things } = aHome(rows, { uiid: 168, params: {} }, { uiid: 7099, params }, { uiid: 1000, params })
  cloud = { params: {} }
  const navigation = { setOptions: vi.fn(), isFocused: () => true } as never
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <SecurityModeScreen
        navigation={navigation}
        route={{ params: { thing: things[0]!, modeInfo: { tag: 'defences_1' } } }}
      />
    </SafeAreaInsetsContext>,
  )
  expect(screen.getAllByRole('checkbox').map(({ textContent }) => textContent)).toEqual(['Device 1'])
})

// `arm` never answers and `getArmed` reports nothing, so the offer to disarm can come only from
// the press itself. It has to be usable while the first command is pending, and become busy only
// through its own press.
it('a disarm doesn’t wait for the answer to another command', () => {
  const hub = aGuard(away([sensor(door)]))
  const arm = vi.fn((_hub: Thing, _place: number, _isOn: boolean) => new Promise<boolean>(() => {}))
  const guard = { ...cloudGuard, getArmed: () => undefined, arm }
  const { result } = renderHook(() => useArming(guard, hub))
  expect(result.current.disarm).toBeUndefined()
  act(() => result.current.turn(2, true))
  expect(result.current.disarm).toMatchObject({ busy: false })
  act(() => result.current.disarm!.onPress())
  expect(arm.mock.calls.map(([, ...wish]) => wish)).toEqual([
    [2, true],
    [2, false],
  ])
  expect(result.current.disarm).toMatchObject({ busy: true })
})

// “unlisted” has no device whose state could be known. It isn't reported as unreachable, and a
// mode that has it beside a silent sensor counts as partly responding.
it('names the unreachable sensors of an armed mode, and says if all are unreachable', async () => {
  const hub = aGuard(away([sensor(window), sensor(door), sensor('unlisted')]))
  openPage(SecurityHubScreen, hub)
  const { thingsList } = ThingsStore
  const silence = (id: string) => act(() => void (thingsList.find(({ deviceid }) => deviceid === id)!.online = false))
  expect(screen.queryByText(/^No word from/)).toBeNull()
  silence(door)
  expect(screen.getByText('No word from Device 2')).toBeTruthy()
  expect(checkModeSensors([{ id: door }])).toMatchObject({ responding: 'none' })
  expect(checkModeSensors([{ id: door }, { id: 'unlisted' }])).toMatchObject({ responding: 'some' })
})

// The armed mode has no sensors. A guest sees the three switches but neither the button to its
// settings nor the request to choose sensors.
it('a guest can arm and disarm, but not choose the sensors', () => {
  const hub = aGuard(away([]))
  const isOwner = vi.spyOn(hub, 'belongToCurrentUser').mockReturnValue(false)
  const find = () => [screen.getAllByRole('switch').length, screen.queryAllByRole('button', { name: /Fishing/ }).length]
  openPage(SecurityHubScreen, hub)
  expect(find()).toEqual([3, 0])
  expect([screen.queryByText(/Choose some/), screen.queryByText('Sensors: 0')]).toEqual([null, expect.anything()])
  cleanup()
  isOwner.mockReturnValue(true)
  openPage(SecurityHubScreen, hub)
  expect(find()).toEqual([3, 1])
})

// The button depends on `toSilence` and on the hub being online, not on a siren started from this
// page. The command is sent exactly as the guard builds it.
it('a hub that can be silenced is silenced from its page, whatever has made it sound', async () => {
  const Page = securityPage({ ...cloudGuard, toSilence: () => ({ sound: 'none' }) }, { guideKey: 'seen' })
  const { things, sent: commands } = aHome(templates, { uiid: 168 })
  cloud = { params: {} }
  openPage(Page, things[0])
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Silence the siren' })))
  expect(commands).toEqual([{ sound: 'none' }])
})

it('in a scene, a mode has the name that the user gave it; without a choice nothing is stored', () => {
  const device = aGuard(away([]))
  const key = DefenceModeOperation.DEVICE_FEATURE
  const describeMode = (defence: number) => new DefenceModeOperation({ key, device, value: { defence } }).getDesc()
  // 0 disarms and 1 to 3 are the modes, of which only the second has a name from the user. 4 is
  // out of range and gives an empty text.
  expect([0, 1, 2, 3, 4].map(describeMode)).toEqual(['Disarm', 'Home', 'Fishing', 'Night', ''])
  const operation = new DefenceModeOperation({ key, device })
  expect(operation.getServerParams()).toEqual({ DEVICE_FEATURE: { defence: 1 } })
  const onChange = vi.fn()
  // No item is chosen, so its 2 is ignored: the value returns to the default 1, and the action is
  // marked as disabled and sends nothing.
  operation._onSubmitChange([{ isChoosed: false, alarmInfo: { defence: 2 } }], onChange)
  expect(onChange).toHaveBeenCalledWith(key, { defence: 1 }, true)
  expect([operation.getDesc(), operation.getServerParams(), operation.getSendOperationParams()]).toEqual(['', {}, {}])
})

// `read` leaves out the seconds for 65535, and `write` without seconds puts 65535 back, so the
// record survives a round trip. `limitAlarm` turns 65535 and 1800 into 10 and keeps 5.
it('a siren that sounds until the user disarms is stored without a duration', () => {
  const record = { test: false, mode: 'keep', volume: 30, duration: 65535 }
  expect(buzzerForm.read(record)).toEqual({ volume: 30 })
  const limit = (duration: number) => limitAlarm(buzzerForm, { ...record, duration })['duration']
  expect([65535, 1800, 5].map(limit)).toEqual([10, 10, 5]) // it couldn't be ended
  expect(buzzerForm.write(record, { volume: 30 })).toEqual(record)
  expect(buzzerForm.write(record, { volume: 31, seconds: 5, sound: 'Dog' })).toMatchObject({
    duration: 5,
    fileName: 'Dog',
  })
  expect(describeAlarm(buzzerForm, { volume: '50', duration: 10 })).toBe('50%, 10 s')
})

it('a hub that can wait before it arms has a row and a page for that', async () => {
  const [plain] = aHome(templates, { uiid: 168 }).things
  const { things, sent: commands } = aHome(templates, { uiid: 168, params: { setArmDelay: { enable: 0, time: 90 } } })
  const [hub] = things as [Thing]
  cloud = { params: hub.params }
  const row = settingRows.find(({ route }) => route === 'DefenceDelaySettingScreen')!
  // The row depends on the hub reporting `setArmDelay`, even while the delay is switched off.
  expect([row.when(hub), row.when(plain!)]).toEqual([true, false])
  const navigation = { setOptions: vi.fn(), goBack: vi.fn(), pop: vi.fn(), isFocused: () => true }
  const insets = { top: 0, bottom: 0, left: 0, right: 0 }
  render(
    <SafeAreaInsetsContext value={insets}>
      <DefenceDelaySettingScreen navigation={navigation as never} route={{ params: { thing: hub } } as never} />
    </SafeAreaInsetsContext>,
  )
  await act(async () => void fireEvent.click(screen.getByRole('switch')))
  expect(screen.getByText('1 min 30 s')).toBeTruthy()
  // The Save button isn't part of the page but is handed to the navigation, so it is rendered
  // separately. The last call counts, as earlier buttons may hold the settings from before the
  // switch was pressed.
  const { getByText } = render(navigation.setOptions.mock.lastCall![0].headerRight())
  await act(async () => void fireEvent.click(getByText('Save')))
  await vi.waitFor(() => expect(commands).toContainEqual({ cmd: 'edit', setArmDelay: { enable: 1, time: 90 } }))
})

// The refusal applies to both hubs. Without saved modes it is shown as an empty log; with them the
// user is offered another try.
it('the log of a hub without saved modes is empty, even if the cloud refuses to read it', async () => {
  vi.spyOn(sceneHttp, 'deviceFeatureHistory').mockResolvedValue({ error: 400 })
  openPage(SecurityLogScreen, aGuard())
  await screen.findByText(/^Alarms that go off/)
  cleanup()
  openPage(SecurityLogScreen, aGuard(away([])))
  await screen.findByRole('button', { name: 'Try again' })
})

it('the siren button is explained only the first time', async () => {
  const countExplanations = async () => {
    const { unmount } = render(<SirenButton busy={false} guideKey="siren explained" onPress={vi.fn()} />)
    // Waits a moment so that the explanation can appear. Without the wait, a count of 0 would
    // prove nothing.
    await act(async () => void (await new Promise((done) => setTimeout(done, 50))))
    const count = screen.queryAllByText(/^Sounds the siren/).length
    unmount()
    return count
  }
  // The calls run one after the other with the same `guideKey`, so the second finds what the first
  // has remembered.
  expect([await countExplanations(), await countExplanations()]).toEqual([1, 0])
})
