/*
 * Tests the scene tab through its rendered cards, rows and search, and through functions such as
 * switchScene, runTag and getShownScenes. The real SceneStore sits between them and sceneHttp,
 * whose methods are spied on to play the cloud. Before each test, the store and the cloud's list
 * get the same scenes in two homes, one owned and one joined; a test in which the two must differ
 * overrides one of them. Results are read from the screen, the store, the requests and the spied
 * toast. The stores are shared by the tests, so they are emptied after each one.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react'
import { runInAction } from 'mobx'
import { Dimensions } from 'react-native'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import type { ScreenNavigation } from '../../../core/module'
import { registerModules } from '../../../core/registry'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { type Home, homeStore } from '../../../things/model/HomeStore'
import { ThingsStore } from '../../../things/model/ThingsStore'
import type { Params } from '../../../things/templates/template'
import { SceneType } from '../../../things/scenes/sceneContract'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { forgetThingsElsewhere, loadNames } from '../../../things/scenes/thingsElsewhere'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { runTag } from '../tag/runTag'
import { AutomationRow } from './AutomationRow'
import { describeScene } from './describeScene'
import { addScene } from './SceneHomeListComponent'
import { SceneRowView } from './SceneRows'
import { SceneSearch } from './SceneSearch'
import { getShownScenes } from './shownScenes'
import { switchScene } from './switchScene'
import { TapCard } from './TapCard'

/**
 * One step is enough for a scene to be run; with an empty list it would be refused before it is
 * sent.
 */
const operations = [{ actionType: 'delay', delayInfo: { seconds: 5 } }]
/**
 * The name is also the id, which is what lets findScene look a scene up by its name.
 */
const createTapScene = (name: string, familyid = 'own') => ({
  id: name,
  name,
  familyid,
  sceneType: 'manual',
  iconIndex: 0,
  operations,
})
/**
 * Two of these with different hours, joined by "and", can never hold together; the scene "Never"
 * is built on that.
 */
const createTimeTrigger = (hour: number) => ({
  triggerType: 'timer',
  timerInfo: { type: 'dayOfWeek', days: [1, 7], hour, zone: 0 },
})
/**
 * The extra fields are spread last and replace whole values: a condition passed here must bring
 * its own type, triggers and disable, as nothing of the default one is merged in.
 */
const createAutomation = (name: string, more: Params = {}): Params => ({
  ...createTapScene(name),
  sceneType: 'condition',
  condition: { type: 'or', triggers: [createTimeTrigger(18)], disable: false },
  ...more,
})
/**
 * Has just these two methods, so a component that calls another one, such as goBack, throws here.
 */
const navigation = { navigate: vi.fn(), isFocused: () => true } as unknown as ScreenNavigation &
  Record<'navigate', ReturnType<typeof vi.fn>>
/**
 * Looks the scene up at each call, so an assertion sees what the store holds now and not an entity
 * from before a reload. Despite the "!", the result is undefined for an unknown name.
 */
const findScene = (name: string) => SceneStore.getSceneWithID(name)!
let toast: ReturnType<typeof vi.spyOn>
/**
 * Polls, because toasts come after asynchronous work, and compares only the last one.
 */
const expectToast = (text: string) => waitFor(() => expect(toast).toHaveBeenLastCalledWith(text))

// Puts a screen under the name that the test of the editor expects navigate to be called with. The
// screen is never drawn, as navigate is a mock.
registerModules([{ name: 'editor', screens: { SceneAddOrUpdateScreen: vi.fn() } as object }])

beforeEach(() => {
  toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  vi.spyOn(LoadingUtil, 'loading').mockResolvedValue()
  // This mock is made once for the whole file, so calls from an earlier test have to be dropped
  // here.
  navigation.navigate.mockReset()
  runInAction(() => {
    currentUserStore.at = 'at'
    // familyType 2 stands for a home in which the user is a guest: adding or changing scenes is
    // refused there, though running them is allowed.
    homeStore.homeList = [
      { id: 'own', name: 'Home', familyType: 1 },
      { id: 'joined', name: 'Flat', familyType: 2 },
    ]
  })
  // Three tap scenes and three automations, with one of each kind in the joined home. "Never"
  // starts turned off and wants hour 7 and hour 9 at once.
  const scenes = [
    createTapScene('Night Light'),
    createTapScene('Movie'),
    createTapScene('Studio', 'joined'),
    createAutomation('Good night'),
    createAutomation('Guest light', { familyid: 'joined' }),
    createAutomation('Never', {
      condition: { type: 'and', triggers: [createTimeTrigger(7), createTimeTrigger(9)], disable: true },
    }),
  ]
  SceneStore.setSceneList(scenes)
  // The cloud answers with the same list, so a reload during a test doesn't change which scenes
  // there are.
  vi.spyOn(sceneHttp, 'readAllSceneList').mockResolvedValue(scenes)
})
afterEach(() => {
  vi.restoreAllMocks()
  runInAction(() => {
    currentUserStore.at = ''
    homeStore.homeList = []
  })
  SceneStore.clearSceneStore()
  // The chosen home is cleared by a call of its own. If it stayed, getShownScenes would leave out
  // the scenes of other homes in a later test.
  SceneStore.clearSceneFilterFamily()
})

// The last two rows differ only in isKnownWhole: without a current home, it decides between "there
// is none" and "not loaded yet".
it.each([
  ['a guest', { id: 'joined', familyType: 2 }, true, 'Only the owner of this home can add scenes'],
  ['a user without a home', {}, true, 'No homes yet'],
  ['a user whose home is still loading', {}, false, 'Some devices haven’t loaded yet'],
])('%s is told why they can’t add a scene', async (_, currentHome, isKnownWhole, text) => {
  runInAction(() => {
    Object.assign(homeStore, { currentHome, homeList: [] })
    ThingsStore.isKnownWhole = isKnownWhole
  })
  addScene(navigation, SceneType.Manual)
  await expectToast(text)
  // afterEach doesn't touch these two fields, so they are put back here.
  runInAction(() => {
    homeStore.currentHome = {} as Home
    ThingsStore.isKnownWhole = false
  })
})

it('running a scene that was deleted elsewhere removes it from the list and says why', async () => {
  vi.spyOn(sceneHttp, 'excuteScene').mockResolvedValue({ error: 405 })
  // "Studio" is missing from the cloud's list, which tells a deleted scene from other causes of
  // error 405. Taking over this list also shrinks the store from six scenes to one.
  vi.spyOn(sceneHttp, 'readAllSceneList').mockResolvedValue([createAutomation('Good night')])
  render(<TapCard scene={findScene('Studio')} index={0} navigation={navigation} />)
  fireEvent.click(screen.getByRole('button', { name: 'Studio, Flat' }))
  await expectToast('This scene has been deleted')
  expect(SceneStore.sceneList).toHaveLength(1)
})

it('if a scene can’t run because a device no longer exists, a message says so', async () => {
  const step = { actionType: 'device', deviceInfo: { deviceid: 'lamp', params: {} } }
  const scenes = [{ ...createTapScene('Movie'), operations: [step] }]
  SceneStore.setSceneList(scenes)
  // The same error 405 as for a deleted scene, but here the cloud still lists "Movie". The cause
  // is found one step further, as the request for "lamp" comes back with an empty thingList.
  vi.spyOn(sceneHttp, 'readAllSceneList').mockResolvedValue(scenes)
  vi.spyOn(sceneHttp, 'excuteScene').mockResolvedValue({ error: 405 })
  vi.spyOn(ThingHttp, 'getSingleThing').mockResolvedValue({ thingList: [] })
  render(<TapCard scene={findScene('Movie')} index={0} navigation={navigation} />)
  fireEvent.click(screen.getByRole('button', { name: 'Movie, Home' }))
  await expectToast('A device in this scene no longer exists')
})

it.each([
  [0, 'The scene has run', undefined],
  [6000, 'The scene couldn’t run', 'This scene needs Bluetooth. Turn it on first.'],
])('a press on a card runs its scene and shows the result: %s', async (error, mark, reason) => {
  const run = vi.spyOn(sceneHttp, 'excuteScene').mockResolvedValue({ error })
  render(<TapCard scene={findScene('Studio')} index={0} navigation={navigation} />)
  fireEvent.click(screen.getByRole('button', { name: 'Studio, Flat' }))
  expect(await screen.findByLabelText(mark)).toBeTruthy()
  // Comparing the whole list of calls shows that there was exactly one run, with the scene as its
  // only argument.
  expect(run.mock.calls).toEqual([[findScene('Studio')]])
  if (reason) await expectToast(reason)
  else expect(toast).not.toHaveBeenCalled()
})

it('a scene without actions isn’t sent to the cloud, and a message says what is missing', async () => {
  SceneStore.setSceneList([{ ...createTapScene('Movie'), operations: [] }])
  // excuteScene stays real here and fetch is watched instead, so the check for missing actions is
  // part of what is tested.
  const sent = vi.spyOn(globalThis, 'fetch')
  render(<TapCard scene={findScene('Movie')} index={0} navigation={navigation} />)
  fireEvent.click(screen.getByRole('button', { name: 'Movie, Home' }))
  expect(await screen.findByLabelText('The scene couldn’t run')).toBeTruthy()
  await expectToast('Choose what the scene does')
  expect(sent).not.toHaveBeenCalled()
})

it.each([
  ['in time', { error: 4000 }],
  ['as the connection breaks', new TypeError('Failed to fetch')],
])(
  'pressing a card several times runs its scene once; without an answer %s, it isn’t shown as failed',
  async (_name, failure) => {
    // Will hold the promise's reject function, so that the run stays open until the test ends it.
    let lose = (_: unknown) => {}
    const run = vi.spyOn(sceneHttp, 'excuteScene').mockReturnValue(new Promise((_, fail) => (lose = fail)))
    render(<TapCard scene={findScene('Studio')} index={0} navigation={navigation} />)
    const press = () => fireEvent.click(screen.getByRole('button', { name: 'Studio, Flat' }))
    press()
    await screen.findByLabelText('The scene is running')
    // After this wait the second press counts as a press of its own, so what has to stop it is the
    // guard against running a scene twice at once.
    await act(() => new Promise((done) => setTimeout(done, 1200))) // two quick presses are one anyway
    press()
    // The run may fail only now: had it ended before the second press, that press would rightly
    // have started another run.
    lose(failure)
    await expectToast('No response. It may have run.')
    expect([run.mock.calls.length, screen.queryByLabelText('The scene couldn’t run')]).toEqual([1, null])
  },
)

it('a scene that fails after its user has signed out isn’t explained to the next one', async () => {
  // useRun reads userId when the run starts and again after the answer. The first read gives "ann"
  // and later ones an empty id, which looks like a sign-out in between. Any read before the press
  // would use up "ann" and spoil the test.
  vi.spyOn(currentUserStore, 'userId', 'get').mockReturnValueOnce('ann').mockReturnValue('')
  vi.spyOn(sceneHttp, 'excuteScene').mockResolvedValue({ error: 405 })
  render(<TapCard scene={findScene('Studio')} index={0} navigation={navigation} />)
  fireEvent.click(screen.getByRole('button', { name: 'Studio, Flat' }))
  await screen.findByLabelText('The scene couldn’t run')
  // The card still gets its mark, because that is set before the users are compared; only the
  // explanation, with its reload and its toast, is left out.
  expect([vi.mocked(sceneHttp.readAllSceneList).mock.calls, toast.mock.calls]).toEqual([[], []])
})

it('the list shows the name of a device from another home; before the scene is opened, the device is loaded again', async () => {
  const when = { triggerType: 'device', deviceInfo: { deviceid: 'pump', expression: '' } }
  SceneStore.setSceneList([createAutomation('Cellar', { condition: { type: 'or', triggers: [when] } })])
  const itemData = { deviceid: 'pump', name: 'Pump', params: {} }
  const ask = vi.spyOn(ThingHttp, 'getSingleThing').mockRejectedValueOnce({ error: 4000 })
  ask.mockResolvedValue({ thingList: [{ itemType: 1, itemData }] } as never)
  // In the first round the request fails and the general name is shown, the second round loads
  // "Pump", and the third finds it already known. That makes two requests for three rounds.
  for (const name of ['A device', 'Pump', 'Pump']) {
    await loadNames(findScene('Cellar').getThingsElsewhere())
    expect(describeScene(findScene('Cellar'))).toContain(name)
  }
  expect(ask).toHaveBeenCalledTimes(2)
  // This check must not rely on the known name, since the device may have changed or gone: hence
  // the third request.
  await findScene('Cellar').checkTriggersAndTasksDeviceInfo()
  expect(ask).toHaveBeenCalledTimes(3)
  // Loaded names are kept outside SceneStore, so clearing the store wouldn't remove "Pump".
  forgetThingsElsewhere()
})

it('a switch whose answer is lost shows what the cloud has', async () => {
  vi.spyOn(sceneHttp, 'updateScene').mockRejectedValue({ error: 4000 })
  const condition = { ...createAutomation('Good night')['condition'], disable: true }
  // The first read, before the change, shows the automation on; the later ones show it off. The
  // lost request to turn it off therefore counts as done, while the one to turn it on counts as
  // failed.
  vi.spyOn(sceneHttp, 'readAllSceneList')
    .mockResolvedValueOnce([createAutomation('Good night')])
    .mockResolvedValue([createAutomation('Good night', { condition })])
  expect(await switchScene(false, findScene('Good night'))).toBe(true)
  expect([findScene('Good night').validity, toast.mock.calls]).toEqual([false, []])
  expect(await switchScene(true, findScene('Good night'))).toBe(false)
  expect(findScene('Good night').validity).toBe(false)
  await expectToast('That didn’t work')
})

it('if one scene can’t be shown, the others still are', () => {
  // React reports errors thrown while drawing to the console, which would clutter the output.
  vi.spyOn(console, 'error').mockReturnValue()
  // Only this one entity throws. Both cards are in the same row, so the error has to be caught
  // around the single card for "Studio" to survive.
  vi.spyOn(findScene('Movie'), 'getNormalIcon').mockImplementation(() => {
    throw new Error('rubbish')
  })
  const scenes = [findScene('Movie'), findScene('Studio')]
  render(<SceneRowView row={{ showType: SceneType.Manual, scenes, from: 0 }} navigation={navigation} />)
  expect(screen.getByText('This scene needs a newer version of Orvane')).toBeTruthy()
  expect(screen.getByRole('button', { name: 'Studio, Flat' })).toBeTruthy()
})

it('the editor opens for scenes of the user’s own homes', async () => {
  const { rerender } = render(<TapCard scene={findScene('Studio')} index={0} navigation={navigation} />)
  expect(screen.queryByRole('button', { name: 'Edit Studio' })).toBeNull()
  // The new key makes React mount a fresh card instead of handing the state of the "Studio" card
  // to "Movie".
  rerender(<TapCard key="own" scene={findScene('Movie')} index={0} navigation={navigation} />)
  fireEvent.click(screen.getByRole('button', { name: 'Edit Movie' }))
  const params = { scene: findScene('Movie'), sceneType: SceneType.Manual }
  await waitFor(() => expect(navigation.navigate).toHaveBeenCalledWith('SceneAddOrUpdateScreen', params))
})

it('the switch of an automation changes only after the cloud has accepted it', async () => {
  // The scene is looked up while drawing, so a rerender picks up the entity that the store holds
  // by then.
  const Row = () => <AutomationRow scene={findScene('Good night')} navigation={navigation} />
  const update = vi.spyOn(sceneHttp, 'updateScene').mockRejectedValueOnce({ error: 500 }).mockResolvedValue({})
  const { rerender } = render(<Row />)
  const toggle = () => screen.getByRole('switch')
  fireEvent.click(toggle())
  await expectToast('That didn’t work')
  // Reads the property first and falls back to the attribute, for a DOM that doesn't have
  // ariaChecked.
  expect([toggle().ariaChecked ?? toggle().getAttribute('aria-checked'), findScene('Good night').validity]).toEqual([
    'true',
    true,
  ])
  // The switch is busy until the first attempt has ended, so the second press waits for that.
  await waitFor(() => expect(toggle().getAttribute('aria-busy')).toBeNull())
  fireEvent.click(toggle())
  await waitFor(() => expect(findScene('Good night').validity).toBe(false))
  // The cloud's field is the reverse of validity: turning the automation off sends disable as
  // true.
  expect(update.mock.lastCall![0].createUpdateParams()['condition']).toMatchObject({ disable: true })
  rerender(<Row />)
  await waitFor(() => expect(toggle().getAttribute('aria-checked')).toBe('false'))
})

// "Guest light" is on and "Never" is off, so the presses try opposite directions. The first is
// refused because of the home, the second because of its conditions.
it.each([
  ['Guest light', 'Only the owner of this home can change scenes'],
  ['Never', 'These conditions can never be true at the same time'],
])('“%s” can’t be turned on or off, and a message says why', async (name, text) => {
  const update = vi.spyOn(sceneHttp, 'updateScene')
  render(<AutomationRow scene={findScene(name)} navigation={navigation} />)
  fireEvent.click(screen.getByRole('switch'))
  await expectToast(text)
  expect(update).not.toHaveBeenCalled()
})

it('an automation that can never start can still be turned off; one whose time has passed moves to the next day when it’s turned on', async () => {
  const timer = (timestamp: number) => ({ triggerType: 'timer', timerInfo: { type: 'oneShot', timestamp } })
  // The one-shot time lies one minute in the past, so without being moved on it could no longer
  // start the automation.
  const stale = { type: 'or', triggers: [timer(Date.now() - 60_000)], disable: true }
  const scenes = [
    createAutomation('Never', { condition: { type: 'and', triggers: [createTimeTrigger(7), createTimeTrigger(9)] } }),
    createAutomation('Nap', { condition: stale }),
  ]
  SceneStore.setSceneList(scenes)
  vi.mocked(sceneHttp.readAllSceneList).mockResolvedValue(scenes)
  const update = vi.spyOn(sceneHttp, 'updateScene').mockResolvedValue({})
  // The same conditions that block turning "Never" on are not looked at when it is turned off.
  expect([await switchScene(false, findScene('Never')), toast.mock.calls]).toEqual([true, []])
  expect(await switchScene(true, findScene('Nap'))).toBe(true)
  const { triggers, disable } = update.mock.lastCall![0].createUpdateParams()['condition']
  expect([disable, triggers[0].timerInfo.timestamp > Date.now()]).toEqual([false, true])
})

it('an automation that the app can only partly read can be turned off and on, which changes nothing else in it', async () => {
  const odd = createAutomation('Odd', { optRanges: 'day' })
  SceneStore.setSceneList([odd])
  vi.mocked(sceneHttp.readAllSceneList).mockResolvedValue([odd])
  const update = vi.spyOn(sceneHttp, 'updateScene').mockResolvedValue({})
  const Row = () => <AutomationRow scene={findScene('Odd')} navigation={navigation} />
  const { rerender } = render(<Row />)
  // Off first, then on. Each round waits until the switch is no longer busy, and the rerender
  // gives it the current entity.
  for (const disable of [true, false]) {
    rerender(<Row />)
    await waitFor(() => expect(screen.getByRole('switch').getAttribute('aria-busy')).toBeNull())
    fireEvent.click(screen.getByRole('switch'))
    await waitFor(() => expect(findScene('Odd').validity).toBe(!disable))
    const sent = update.mock.lastCall![0].createUpdateParams()
    // Compared with the raw data as a whole: the optRanges that the app can't read must go back
    // unchanged, with disable as the only difference.
    expect(sent).toEqual({ ...odd, condition: { ...odd['condition'], disable } })
  }
  fireEvent.click(screen.getByRole('button', { name: /^Odd/ }))
  await expectToast('This scene needs a newer version of Orvane')
})

it('before a tag’s scene runs, the scenes that it starts are loaded; if that takes too long, it doesn’t run', async () => {
  // Empties the store, so "Movie" can only be known during the run if runTag has had the list
  // loaded first.
  SceneStore.clearSceneStore()
  const operations = [{ actionType: 'scene', sceneInfo: { id: 'Movie', action: 'operate' } }]
  const door = { ...createTapScene('Door'), sceneType: 'nfc', nfcid: 'door', operations }
  vi.spyOn(sceneHttp, 'requestTagSceneList').mockResolvedValue([door])
  const isKnown: boolean[] = []
  vi.spyOn(sceneHttp, 'excuteScene').mockImplementation(async () => {
    // Noted at the moment of the run, as a look afterwards couldn't tell whether "Movie" was
    // loaded in time.
    isKnown.push(Boolean(findScene('Movie')))
    return { error: 0 }
  })
  await runTag('door')
  expect(isKnown).toEqual([true])

  vi.useFakeTimers()
  const answer = () => new Promise<Params[]>((tell) => setTimeout(() => tell([door]), 20_000))
  vi.mocked(sceneHttp.requestTagSceneList).mockImplementation(answer)
  void runTag('door')
  // Runs past the answer, which comes after 20 seconds, so a late run would have shown up by now.
  await vi.advanceTimersByTimeAsync(30_000)
  vi.mocked(sceneHttp.requestTagSceneList).mockImplementation(async () => {
    // Moves the clock by an hour without firing a timer, so a limit that relied on a timer alone
    // would miss it.
    vi.setSystemTime(Date.now() + 3_600_000) // the phone sleeps, and asks again when it wakes
    return [door]
  })
  await runTag('door')
  vi.useRealTimers()
  expect(isKnown).toEqual([true]) // the user has given up by then: it doesn't run
})

it('the search finds both kinds by a part of the name', () => {
  // The names are looked up among the drawn rows, so the screen is made tall enough for the whole
  // list.
  vi.spyOn(Dimensions, 'get').mockReturnValue({ width: 390, height: 2000, scale: 1, fontScale: 1 })
  const onClose = vi.fn()
  render(<SceneSearch navigation={navigation} onClose={onClose} />)
  const type = (value: string) => fireEvent.change(screen.getByLabelText('Search scenes'), { target: { value } })
  const names = () => ['Night Light', 'Good night', 'Movie'].filter((name) => screen.queryByText(name))
  expect(names()).toHaveLength(3)
  // The capital letter and the trailing space must not matter: "Nig " finds "Night Light" at its
  // start and "Good night" in its middle.
  type('Nig ')
  expect(names()).toEqual(['Night Light', 'Good night'])
  type('zzz')
  expect(screen.getByText('No scenes found')).toBeTruthy()
  fireEvent.click(screen.getByRole('button', { name: /^Clear/ }))
  expect([names().length, screen.queryByText('No scenes found')]).toEqual([3, null])
  fireEvent.click(screen.getByRole('button', { name: 'Cancel' }))
  expect(onClose).toHaveBeenCalled()
})

it('shows only the scenes of the chosen home, and those of all homes when that home is gone', () => {
  SceneStore.saveSceneFilterFamily({ id: 'joined', name: 'Flat' })
  const names = [SceneType.Manual, SceneType.Auto].map((type) => getShownScenes(type).map(({ name }) => name))
  expect(names).toEqual([['Studio'], ['Guest light']])
  // One home has to remain: with an empty homeList, getChosenHome would take the homes as not
  // loaded and keep the filter. As it is, "joined" isn't found and all three tap scenes are shown.
  runInAction(() => (homeStore.homeList = homeStore.homeList.slice(0, 1)))
  expect(getShownScenes(SceneType.Manual)).toHaveLength(3)
})
