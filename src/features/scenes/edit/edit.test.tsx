/*
 * Tests the path of a scene from the editor through its checks to the cloud and the local list,
 * with the network, toasts and dialogs replaced by spies. Most saving tests have the same shape: a
 * stored version is opened in an editor, the user's change is applied, the cloud's reading is made
 * to return another version, and the scene passed to the update call is compared with the expected
 * merge. Other cases cover lost answers, sign-outs, deleted scenes and which scenes may run each
 * other. Stores are shared by all tests, so the setup fills them and its cleanup empties them.
 */
import { runInAction } from 'mobx'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import type { ScreenNavigation } from '../../../core/module'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { phone } from '../../../native/phone'
import { homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { SceneOperation, SceneType } from '../../../things/scenes/sceneContract'
import { SceneDelayTask } from '../../../things/scenes/sceneActions'
import { SceneConditionTrigger } from '../../../things/scenes/SceneConditionTrigger'
import { SceneDeviceTask, SceneDeviceTriggerInfo } from '../../../things/scenes/sceneDevices'
import { SceneEffectiveDateTime } from '../../../things/scenes/SceneEffectiveDateTime'
import { SceneEntity } from '../../../things/scenes/SceneEntity'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { SceneSunInfo } from '../../../things/scenes/SceneSunInfo'
import type { Params } from '../../../things/templates/template'
import { getPhoneZone } from '../../../things/scenes/timerInfo'
import { DateTimeInfo } from '../../../things/timers/DateTimeInfo'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { getShownScenes, madeLast } from '../sceneTab/shownScenes'
import { openTagWriter } from '../tag/openTagWriter'
import { _addScene, _deleteScene, _updateScene, checkParts } from './saveScene'
import { getOfferedScenes } from './SceneActionSceneSelectScreen'
import { SceneEditor } from './SceneEditor'

const navigation = {
  pop: vi.fn(),
  // The stack is fixed with the device page on top, so tests can check how many pages are popped
  // but not where the user ends up.
  getState: () => ({ routes: ['home', 'editor', 'list', 'device'].map((key) => ({ key })) }),
}
const page = { navigation: navigation as unknown as ScreenNavigation }
/**
 * Has just the members these tests need; the cast hides that the rest is undefined. The flag
 * changes only what the protocol answers, so a local and a cloud device have the same id.
 */
const device = (isLocal = false) =>
  ({
    deviceid: 'lamp',
    groupId: '',
    name: 'Lamp',
    family: {},
    template: { device: { wave: 'wifi' } },
    protocol: { isLocalDevice: () => isLocal },
    sceneTemplate: { conditionOperations: { switch: SceneOperation }, taskOperations: { switch: SceneOperation } },
  }) as unknown as Thing
const operations = [new SceneOperation({ key: 'switch', device: device(), value: 'on' })]
/**
 * Fields in the second argument replace the defaults, as they are spread last. The id doubles as
 * the name, and the family is the home that the setup makes current.
 */
const aScene = (id: string, more: Params = {}): Params => ({
  id,
  name: id,
  sceneType: 'manual',
  familyid: 'own',
  ...more,
})
/**
 * An automation without triggers unless the caller passes a condition, which then replaces this
 * one as a whole.
 */
const anAutomation = (id: string, more: Params = {}) =>
  aScene(id, { sceneType: 'condition', condition: { type: 'or', triggers: [] }, ...more })
const runAction = (id: string) => ({ actionType: 'scene', sceneInfo: { id, action: 'operate' } })
const delayAction = (seconds: number) => ({ actionType: 'delay', delayInfo: { seconds } })
const sunTrigger = (type: string) => ({ triggerType: 'sun', sunInfo: { type } })
/**
 * Reduces the actions to their types, as their generated parts would be awkward to compare.
 */
const types = ({ scene }: SceneEditor) => scene.taskList.map(({ type }) => type)
/**
 * Assigned anew before each test, so tests must read it when they run and not while they are being
 * declared.
 */
let toast: ReturnType<typeof vi.spyOn>

beforeEach(() => {
  toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  vi.spyOn(LoadingUtil, 'loading').mockResolvedValue()
  // This mock is created once for the whole module, so calls from an earlier test have to be
  // cleared for the tests that look at all of them.
  navigation.pop.mockReset()
  // The stores are observable, so they are written in an action. The current home is taken from
  // the list and not written out again, so that both refer to the same home.
  runInAction(() => {
    currentUserStore.at = 'at'
    homeStore.homeList = [{ id: 'own', name: 'Home', familyType: 1 }]
    homeStore.currentHome = homeStore.homeList[0]!
  })
  // Vitest runs a function returned from beforeEach as the cleanup after each test.
  return () => {
    vi.restoreAllMocks()
    SceneStore.clearSceneStore()
    runInAction(() => (currentUserStore.at = ''))
  }
})

describe('the editor', () => {
  it('returns from all pages of a choice at once, and doesn’t change the scene in the list', () => {
    const stored = SceneEntity.createFromServerData(aScene('s', { operations: [delayAction(5)] }))
    const editor = new SceneEditor(stored)
    const sceneDeviceTask = new SceneDeviceTask({ device: device(), operations })
    editor._onSubmitDeviceTaskInfo({ ...page, sceneDeviceTask, goBackKey: 'list' })
    // The pages are home, editor, list and device. Going back past "list", the third of four,
    // takes two pops: device and list, which leaves the editor on top.
    expect(navigation.pop).toHaveBeenLastCalledWith(2)
    editor.sortTasks(editor.scene.taskList.toReversed())
    // The action is addressed by the id it has in the stored scene, although it has been moved to
    // the second place in the editor. So the editor's copy has to keep the ids of the actions, and
    // finds them by id and not by position.
    editor._onSubmitDelayTime(9, stored.taskList[0]!.id)
    expect(editor.scene.taskList.map((task) => task.delayTask?.seconds ?? task.type)).toEqual(['device', 9])
    // The stored scene still has its one wait of 5 seconds: neither the new action, the new order
    // nor the 9 seconds have reached it.
    expect(stored.taskList.map((task) => task.delayTask?.seconds)).toEqual([5])
    // A wait of 0 seconds is refused with false. The editor still counts as changed because of the
    // steps before.
    expect([editor._onSubmitDelayTime(0), editor._isUpdate]).toEqual([false, true])
  })

  it('removes actions and notices that aren’t possible with the new triggers', () => {
    const editor = new SceneEditor()
    const local = new SceneDeviceTask({ device: device(true), operations })
    editor._onSubmitDeviceTaskInfo({ ...page, sceneDeviceTask: local })
    // Without any trigger a local device's action is accepted, but a notice isn't possible yet.
    expect([types(editor), editor.mayNotify]).toEqual([['localDevice'], false])
    const trigger = new SceneDeviceTriggerInfo({ device: device(), operations })
    editor._onSubmitDeviceConditionInfo({ ...page, sceneConditionDeviceInfo: trigger })
    editor._onSubmitNotice('Hello')
    editor._onSubmitTime(new DateTimeInfo(), page.navigation)
    // The local action has gone by now, while the notice, which was added after the first trigger,
    // survives the second one.
    expect(types(editor)).toEqual(['pushNotify'])
    // A removal that shortened this same array in place would make the loop skip the next trigger,
    // and the expectation below would fail.
    for (const { id } of editor.scene.condition!.triggers) editor.removeTrigger(id)
    // With the last trigger the notice goes as well, and the type becomes null, as nothing starts
    // the scene any more.
    expect([types(editor), editor.scene.condition!.type]).toEqual([[], null])
  })

  it('counts a copied scene as unsaved', () => {
    const stored = SceneEntity.createFromServerData(aScene('s', { operations: [delayAction(5)] }))
    // The copy has the same content as the stored scene and differs only in its id, so the missing
    // id alone has to make it count as unsaved.
    const copy = Object.assign(new SceneEntity(stored), { id: null })
    const [onCopy, onStored, onNothing] = [new SceneEditor(copy), new SceneEditor(stored), new SceneEditor()]
    expect([onCopy, onStored, onNothing].map(({ _isUpdate }) => _isUpdate)).toEqual([true, false, false])
    // From here on the saved version, with its new id, is what the editor compares with.
    onCopy.markSaved(Object.assign(new SceneEntity(copy), { id: 'n' }))
    expect(onCopy._isUpdate).toBe(false)
  })

  it('has nothing to save once the only trigger of a new automation was removed', () => {
    const editor = new SceneEditor(undefined, SceneType.Auto)
    editor._onSubmitTime(new DateTimeInfo(), page.navigation)
    // Read before the trigger is removed, since the same getter has to give another answer
    // afterwards.
    const found = [editor._isUpdate]
    editor.removeTrigger(editor.scene.condition!.triggers[0]!.id)
    expect([...found, editor._isUpdate]).toEqual([true, false])
  })

  it('refuses a sun trigger for which neither sunrise nor sunset is chosen', () => {
    const editor = new SceneEditor()
    editor._onSubmitSunInfo(new SceneSunInfo(), page)
    // Besides the toast, no page may be popped: the user stays where the choice can still be made.
    expect([editor._isUpdate, toast.mock.lastCall, navigation.pop.mock.calls]).toEqual([
      false,
      ['Choose sunrise or sunset'],
      [],
    ])
  })
})

it.each([
  [anAutomation('a', { operations: [runAction('b')] }), 'Choose what starts the scene'],
  [aScene('a'), 'Choose what the scene does'],
  [aScene('a', { operations: [runAction('b'), delayAction(5)] }), /^Nothing comes after the last wait/],
])('a scene that lacks something isn’t saved %#', (fields, text) => {
  // No earlier version is passed, so the scene is checked as a new one. The rows lack a start, an
  // action, and something to follow the last wait.
  expect(checkParts(SceneEntity.createFromServerData(fields))).toBe(false)
  expect(toast).toHaveBeenLastCalledWith(expect.stringMatching(text))
})

describe('saving', () => {
  it('puts a new scene first, unless the cloud has given it no id', async () => {
    SceneStore.setSceneList([aScene('old', { index: 3 })])
    const scene = new SceneEntity()
    scene.name = 'new'
    // The first answer is an empty string, which carries no id: adding has to report false and
    // leave the list with its one scene. The reading mocked below still shows only the old scene.
    const add = vi.spyOn(sceneHttp, 'addScene').mockResolvedValueOnce('')
    vi.spyOn(sceneHttp, 'readAllSceneList').mockResolvedValue([aScene('old', { index: 3 })])
    expect([await _addScene(scene), SceneStore.sceneList.length]).toEqual([false, 1])
    add.mockResolvedValue({ id: 'n', normalIndex: 99, handlerType: 'local', controller: null })
    expect(await _addScene(scene)).toBe(true)
    // The cloud's 99 is not kept. The first scene in the list has index 3, so the new one gets 3 -
    // 1 = 2 and comes before it. The handler type is taken from the answer.
    expect(SceneStore.sceneList[0]).toMatchObject({ id: 'n', normalIndex: 2, handlerType: 'local' })
  })

  it('a new scene whose answer comes after a sign-out isn’t shown to the next user', async () => {
    // The first reading of the user id gives a user and each later one an empty id, which imitates
    // a sign-out while the request is under way.
    vi.spyOn(currentUserStore, 'userId', 'get').mockReturnValueOnce('ann').mockReturnValue('')
    vi.spyOn(sceneHttp, 'addScene').mockResolvedValue({ id: 'n', normalIndex: 0, handlerType: null, controller: null })
    const isAdded = await _addScene(Object.assign(new SceneEntity(), { name: 'new' }))
    // The scene was accepted by the cloud, yet the result is false, the list stays empty and no
    // toast appears.
    expect([isAdded, SceneStore.sceneList, toast.mock.calls]).toEqual([false, [], []])
  })

  it('a new scene is in the list, also when another home’s scenes were shown', async () => {
    runInAction(() => homeStore.homeList.push({ id: 'cabin', name: 'Cabin', familyType: 1 }))
    // The list is limited to the second home before the scene is added, while the current home is
    // still the first. Without a reaction to the new scene the filter would hide it.
    SceneStore.saveSceneFilterFamily({ id: 'cabin', name: 'Cabin' })
    const scene = Object.assign(new SceneEntity(), { name: 'new' })
    vi.spyOn(sceneHttp, 'addScene').mockResolvedValue({ id: 'n', normalIndex: 0, handlerType: null, controller: null })
    await _addScene(scene)
    expect(getShownScenes(SceneType.Manual).map(({ name }) => name)).toEqual(['new'])
    SceneStore.clearSceneFilterFamily()
  })

  it('the tab follows a scene to the automations if it no longer waits for a tap', async () => {
    const stored = aScene('s')
    const editor = new SceneEditor(SceneEntity.createFromServerData(stored))
    // The stored scene is manual. Giving it a sunset trigger turns it into an automation, which is
    // listed on the other tab.
    editor.change(({ condition }) => condition!.setSunTrigger(new SceneSunInfo({ type: 'sunset' })))
    // The cloud still has the version the editor was opened with, so the merge has nothing to
    // settle.
    vi.spyOn(sceneHttp, 'readAllSceneList').mockResolvedValue([stored])
    vi.spyOn(sceneHttp, 'updateScene').mockResolvedValue({})
    expect(await _updateScene(editor.scene, editor.before)).toBe(true)
    expect(madeLast.get()).toEqual({ type: SceneType.Auto })
  })

  it('keeps what another phone has changed in the other parts of the scene', async () => {
    const stored = aScene('s', { operations: [delayAction(5), runAction('x')], notify: false })
    const editor = new SceneEditor(SceneEntity.createFromServerData(stored))
    editor.change((scene) => (scene.name = 'mine'))
    // The other phone has changed the notice setting and the actions and added a field the editor
    // never touched. Only the name was changed here, so the result must take the name from the
    // editor and everything else from this version.
    const theirs = { ...stored, notify: true, operations: [runAction('y')], season: 'winter' }
    vi.spyOn(sceneHttp, 'readAllSceneList').mockResolvedValue([theirs])
    const update = vi.spyOn(sceneHttp, 'updateScene').mockResolvedValue({})
    expect(await _updateScene(editor.scene, editor.before)).toBe(true)
    // The spy receives the scene itself; createUpdateParams turns it into the fields to be sent.
    // The tests below compare those fields, not the entity.
    const sent = update.mock.lastCall![0].createUpdateParams()
    expect(sent).toMatchObject({ name: 'mine', notify: true, operations: [runAction('y')], season: 'winter' })
  })

  it('saves nothing if the cloud’s answer lacks what the editor has shown, or can’t be read any more', async () => {
    const stored = anAutomation('s', {
      condition: { type: 'or', triggers: [sunTrigger('sunset')] },
      operations: [delayAction(5)],
      optRanges: [],
    })
    const editor = new SceneEditor(SceneEntity.createFromServerData(stored))
    editor._onSubmitNotice('Hello')
    const update = vi.spyOn(sceneHttp, 'updateScene').mockResolvedValue({})
    const read = vi.spyOn(sceneHttp, 'readAllSceneList')
    const unreadable = { optRanges: 'day' }
    // Three damaged answers: one without actions, one whose condition has no triggers, and one
    // whose windows are a text instead of a list. A merge with any of them could drop parts the
    // user has seen, so each try has to end with false and without an update.
    for (const half of [{ operations: undefined }, { condition: { type: 'or' } }, unreadable]) {
      read.mockResolvedValue([{ ...stored, ...half }])
      expect(await _updateScene(editor.scene, editor.before)).toBe(false)
    }
    expect(update).not.toHaveBeenCalled()
    read.mockResolvedValue([stored])
    // The same editor can be saved once a whole answer arrives, so the refused tries have not
    // spoilt its state.
    expect(await _updateScene(editor.scene, editor.before)).toBe(true)
  })

  it.each([
    {
      does: 'adds an action, while another is changed, removed and added elsewhere',
      // The user's list is 5, x, y, notice. The other side has turned 5 into 7, removed x and y
      // and added "new". The result has the 7, leaves x and y out, and puts the user's notice
      // before the other side's addition.
      mine: (editor: SceneEditor) => editor._onSubmitNotice('Hello'),
      theirs: { operations: [delayAction(7), runAction('new')] },
      expected: { operations: [delayAction(7), { actionType: 'pushNotify' }, runAction('new')] },
    },
    {
      does: 'removes an action and moves the others',
      // The wait is dropped and the rest reversed, which gives y, x. The wait must not return from
      // the cloud's version, and the other side's "new" follows at the end.
      mine: (editor: SceneEditor) => editor.sortTasks(editor.scene.taskList.slice(1).toReversed()),
      theirs: { operations: [delayAction(5), runAction('x'), runAction('y'), runAction('new')] },
      expected: { operations: [runAction('y'), runAction('x'), runAction('new')] },
    },
    {
      does: 'adds an action and carries the first one behind it',
      // The cloud's version is unchanged here, so the user's order has to come out exactly: x, y,
      // notice, wait. The difficulty is that the moved action now stands behind one the cloud
      // doesn't know.
      mine(editor: SceneEditor) {
        editor._onSubmitNotice('Hello')
        const [first, ...others] = editor.scene.taskList
        editor.sortTasks([...others, first!])
      },
      theirs: {},
      expected: { operations: [runAction('x'), runAction('y'), { actionType: 'pushNotify' }, delayAction(5)] },
    },
    {
      does: 'changes the window, while a trigger is added',
      // Replaces the first window, day 3, by day 1, and leaves the second, day 2, alone. The
      // sunrise trigger added elsewhere belongs to another part of the scene and has to be there
      // too.
      mine: (editor: SceneEditor) =>
        editor._onSubmitEffectiveTime(new SceneEffectiveDateTime({ type: 'any', weeks: [1] })),
      theirs: { condition: { type: 'or', triggers: [sunTrigger('sunset'), sunTrigger('sunrise')] } },
      expected: {
        condition: { triggers: [sunTrigger('sunset'), sunTrigger('sunrise')] },
        optRanges: [{ optTime: 'any', week: [1] }, { week: [2] }],
      },
    },
    {
      does: 'removes the trigger, while a window is changed',
      // No trigger is left afterwards, but the other side's change of the first window from day 3
      // to day 7 must not be lost with it.
      mine: (editor: SceneEditor) => editor.removeTrigger(editor.scene.condition!.triggers[0]!.id),
      theirs: {
        optRanges: [
          { optTime: 'any', week: [7] },
          { optTime: 'any', week: [2] },
        ],
      },
      expected: { condition: { triggers: [] }, optRanges: [{ week: [7] }, { week: [2] }] },
    },
  ])('$does: both are kept', async ({ mine, theirs, expected }) => {
    // The common starting point of all rows: one sunset trigger, windows for days 3 and 2, and the
    // actions wait, x and y. Each row's changes, the user's and the other side's, are to be read
    // against it.
    const stored = anAutomation('s', {
      condition: { type: 'or', triggers: [sunTrigger('sunset')] },
      optRanges: [3, 2].map((day) => ({ optTime: 'any', week: [day] })),
      operations: [delayAction(5), runAction('x'), runAction('y')],
    })
    const editor = new SceneEditor(SceneEntity.createFromServerData(stored))
    mine(editor)
    // The spread is shallow: a row that names operations or condition replaces that whole field,
    // and fields it doesn't name stay as stored.
    vi.spyOn(sceneHttp, 'readAllSceneList').mockResolvedValue([{ ...stored, ...theirs }])
    const update = vi.spyOn(sceneHttp, 'updateScene').mockResolvedValue({})
    expect(await _updateScene(editor.scene, editor.before)).toBe(true)
    const sent = update.mock.lastCall![0].createUpdateParams()
    // toMatchObject ignores fields that aren't named, but lists have to agree in length, so a lost
    // or doubled action fails the test.
    expect(sent).toMatchObject(expected)
  })

  it('if two users have each removed what the other keeps, the scene does what the last one has kept', async () => {
    const [rise, set] = ['sunrise', 'sunset'].map(sunTrigger)
    const make = (triggers: unknown[], ...scenes: string[]) =>
      anAutomation('s', { condition: { type: 'or', triggers }, operations: scenes.map(runAction) })
    // Starts with sunrise and sunset as triggers and x and y as actions. The user keeps sunset and
    // y.
    const editor = new SceneEditor(SceneEntity.createFromServerData(make([rise, set], 'x', 'y')))
    editor.removeTrigger(editor.scene.condition!.triggers[0]!.id)
    editor.sortTasks(editor.scene.taskList.slice(1))
    // The other side has kept sunrise and x. Applying both sides' removals would leave no trigger
    // and no action, so the version saved last wins, with sunset and y.
    vi.spyOn(sceneHttp, 'readAllSceneList').mockResolvedValue([make([rise], 'x')])
    const update = vi.spyOn(sceneHttp, 'updateScene').mockResolvedValue({})
    expect(await _updateScene(editor.scene, editor.before)).toBe(true)
    expect(update.mock.lastCall![0].createUpdateParams()).toMatchObject({
      condition: { triggers: [set] },
      operations: [runAction('y')],
    })
  })

  it('if two people change the same part, the later change replaces the earlier one completely', async () => {
    // Uses the phone's own zone, so the expected values hold wherever the test runs.
    const at = (hour: number, days: number[]) => ({
      triggerType: 'timer',
      timerInfo: { type: 'dayOfWeek', days, hour, minute: 45, zone: getPhoneZone() },
    })
    const window = { optTime: 'range', startHour: 18, startMin: 0, endHour: 23, endMin: 0, zone: getPhoneZone() }
    // The position of a state becomes its outlet: 'on', 'off' gives outlet 0 on and outlet 1 off.
    const touch = (...states: string[]) => ({
      actionType: 'device',
      deviceInfo: { deviceid: 'd', params: { switches: states.map((state, outlet) => ({ outlet, switch: state })) } },
    })
    const make = (hour: number, days: number[], week: number[], ...states: string[]) =>
      anAutomation('s', {
        condition: { type: 'or', triggers: [at(hour, days)] },
        optRanges: [{ ...window, week }],
        operations: [touch(...states)],
      })
    const stored = make(6, [2, 3], [2], 'on')
    const editor = new SceneEditor(SceneEntity.createFromServerData(stored))
    // Changes a trigger, a window and an action inside, without adding or removing one: day 7 is
    // added at 6:45, the window no longer has hours, and the outlet is switched off.
    editor.change(({ condition, taskList }) => {
      const [trigger] = condition!.triggers
      // The time is built by way of a whole trigger, so it passes through the same reading as data
      // from the cloud.
      const { timeInfo } = SceneConditionTrigger.createFromServerData(at(6, [2, 3, 7]))!
      trigger!.setTimeCondition(timeInfo!)
      condition!.effectiveDateTimes[0]!.type = 'any'
      taskList[0]!.setDeviceTask(SceneDeviceTask.createFromServerData(touch('off').deviceInfo))
    })
    // The other side has moved the hour from 6 to 7, added day 1 to the window and a second outlet
    // to the action. These are the same three parts that the user has changed.
    vi.spyOn(sceneHttp, 'readAllSceneList').mockResolvedValue([make(7, [2, 3], [2, 1], 'on', 'off')])
    const update = vi.spyOn(sceneHttp, 'updateScene').mockResolvedValue({})
    expect(await _updateScene(editor.scene, editor.before)).toBe(true)
    // Nothing is mixed within a part: the hour is 6 and not 7, the week is [2] without the other
    // side's day 1, and the action has one outlet. A blend would be a setting neither person has
    // chosen.
    expect(update.mock.lastCall![0].createUpdateParams()).toMatchObject({
      condition: { triggers: [at(6, [2, 3, 7])] },
      optRanges: [{ optTime: 'any', week: [2] }],
      operations: [touch('off')],
    })
  })

  it('changes a new scene whose answer was lost when it is saved again, also after going back from the name page', async () => {
    const editor = new SceneEditor()
    editor.change((scene) => scene.setDelayTask(new SceneDelayTask({ seconds: 5 })))
    // Plays the part of the name page: each call copies the editor's scene as it is at that moment
    // and gives the copy a name.
    const name = (text: string) => Object.assign(new SceneEntity(editor.scene), { name: text })
    const onSaved = (added: SceneEntity) => editor.markSaved(added)
    // Both the request to add and the reading fail, so after the first try it can't be known
    // whether the cloud has the scene. The editor must go on counting as changed.
    const add = vi.spyOn(sceneHttp, 'addScene').mockRejectedValue({ error: 4000 })
    const read = vi.spyOn(sceneHttp, 'readAllSceneList').mockRejectedValue({ error: 4000 })
    const first = name('Tea')
    expect([await _addScene(first, editor.scene, onSaved), editor._isUpdate]).toEqual([false, true])
    // Now it turns out that the cloud did store the first try, under the id "n" and the name
    // "Tea".
    read.mockResolvedValue([{ id: 'n', index: -1, ...first.createAddParams() }])
    // The user has gone back and changed the wait from 5 to 9 seconds, so the next try differs
    // from the stored scene in its name and in its action.
    editor._onSubmitDelayTime(9, editor.scene.taskList[0]!.id)
    const update = vi.spyOn(sceneHttp, 'updateScene').mockResolvedValue({})
    expect(await _addScene(name('Late tea'), editor.scene, onSaved)).toBe(true)
    // Still the one call from the first try. The second try has recognised the stored scene and
    // sends an update to its id instead.
    expect(add).toHaveBeenCalledOnce()
    expect(update.mock.lastCall![0]).toMatchObject({ id: 'n', name: 'Late tea' })
    expect(update.mock.lastCall![0].createUpdateParams()['operations']).toEqual([delayAction(9)])
    // onSaved has reached the editor: its scene has the id and the name of the saved one, and
    // nothing is left to save.
    expect([editor.scene.id, editor.scene.name, editor._isUpdate]).toEqual(['n', 'Late tea', false])
    editor._onSubmitDelayTime(9, editor.scene.taskList[0]!.id) // the same once more
    // Submitting a value equal to the saved one is no change, so the contents are what counts, not
    // the act of submitting.
    expect(editor._isUpdate).toBe(false)
  })

  it('a one-time trigger that has passed moves to the next day; one with a date has to be chosen again', () => {
    // The moment lies one minute in the past, whatever time the test runs at.
    const at = (type: string) => ({ triggerType: 'timer', timerInfo: { type, timestamp: Date.now() - 60_000 } })
    const make = (...triggers: Params[]) =>
      SceneEntity.createFromServerData(
        anAutomation('a', { condition: { type: 'or', triggers }, operations: [runAction('b')] }),
      )
    const getMoments = ({ condition }: SceneEntity) =>
      condition!.triggers.map(({ timeInfo }) => timeInfo?.oneShotTimestamp)
    const nap = make(at('oneShot'))
    // The scene is read after the check, and its moment is later than now: checkParts doesn't only
    // judge the scene, it moves the passed trigger in the scene it is given.
    expect([checkParts(nap), getMoments(nap)[0]! > Date.now()]).toEqual([true, true])
    // A trigger with a date isn't moved, since the date itself was the user's choice. The check
    // fails and asks for another one.
    expect([checkParts(make(at('date'))), toast.mock.lastCall]).toEqual([
      false,
      ['This time has passed. Choose another date.'],
    ])
    // what has been stays over while something else can start the scene
    const dusk = make(at('oneShot'), sunTrigger('sunset'))
    // The second argument is the version from before, which has the same passed trigger. Since
    // sunset can still start the scene, the check succeeds and leaves the moment in the past.
    expect([checkParts(dusk, new SceneEntity(dusk)), getMoments(dusk)[0]! < Date.now()]).toEqual([true, true])
  })

  it('refuses a new trigger outside the active time, but not one that was there before', () => {
    const motion = { triggerType: 'device', deviceInfo: { deviceid: 'lamp', expression: '' } }
    const noon = { triggerType: 'timer', timerInfo: { type: 'dayOfWeek', days: [1, 2], hour: 12, minute: 0 } }
    // The window runs over midnight, from 22 to 6 on all seven days, so a trigger at 12 is outside
    // it on each of its days.
    const atNight = { optTime: 'range', week: [1, 2, 3, 4, 5, 6, 7], startHour: 22, endHour: 6 }
    const make = (...triggers: Params[]) => {
      const fields = { condition: { type: 'or', triggers }, operations: [runAction('b')], optRanges: [atNight] }
      return SceneEntity.createFromServerData(anAutomation('a', fields))
    }
    const both = make(motion, noon)
    // The earlier version has only the device trigger, so the one at noon is new and gets refused.
    expect([checkParts(both, make(motion)), toast.mock.lastCall]).toEqual([
      false,
      ['The scene would start outside its active time'],
    ])
    // The same scene passes if its earlier version had the trigger at noon already, so an old
    // scene can still be saved after an unrelated change.
    expect(checkParts(both, new SceneEntity(both))).toBe(true)
  })

  it('makes no second scene when the answer to the first try is lost', async () => {
    const scene = Object.assign(new SceneEntity(), { name: 'new' })
    const add = vi.spyOn(sceneHttp, 'addScene').mockRejectedValue({ error: 4000 })
    // Only the first reading fails; the mock set after the first try answers all later ones.
    const read = vi.spyOn(sceneHttp, 'readAllSceneList').mockRejectedValueOnce({ error: 4000 })
    expect(await _addScene(scene)).toBe(false)
    read.mockResolvedValue([{ id: 'n', index: -1, ...scene.createAddParams() }])
    // The entries are evaluated in order, so the count is taken after the second try. It is still
    // 1: the scene was found in the cloud's list and taken over with the id "n".
    expect([await _addScene(scene), add.mock.calls.length, SceneStore.sceneList.map(({ id }) => id)]).toEqual([
      true,
      1,
      ['n'],
    ])
  })

  it('offers to save a scene as a new one if another phone has deleted it meanwhile', async () => {
    const scene = SceneEntity.createFromServerData(aScene('gone', { operations: [runAction('x')] }))
    // The cloud's list no longer has the scene, so there is nothing an update could go to.
    vi.spyOn(sceneHttp, 'readAllSceneList').mockResolvedValue([])
    const ask = vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(true)
    vi.spyOn(sceneHttp, 'addScene').mockResolvedValue({ id: 'n', normalIndex: 0, handlerType: null, controller: null })
    // The user agrees, so the scene is added and the result is true. The list then has it under
    // the new id "n", not under "gone".
    expect(await _updateScene(scene, new SceneEntity(scene))).toBe(true)
    expect([ask.mock.calls.length, SceneStore.sceneList.map(({ id }) => id)]).toEqual([1, ['n']])
  })
})

it('names the scenes that still run a deleted one, if they can’t be changed', async () => {
  // This scene runs the one to be deleted, so its action has to be removed too, and the update for
  // that is made to fail below.
  const evening = aScene('Evening', { operations: [runAction('Lights')] })
  SceneStore.setSceneList([aScene('Lights', { operations: [delayAction(5)] }), evening])
  vi.spyOn(sceneHttp, 'deleteScene').mockResolvedValue(true)
  const read = vi.spyOn(sceneHttp, 'readAllSceneList').mockResolvedValue([evening])
  vi.spyOn(sceneHttp, 'updateScene').mockRejectedValue({ error: 500 })
  // The deletion itself has succeeded, so the result is true although the scene that ran it could
  // not be changed.
  expect(await _deleteScene(SceneStore.getSceneWithID('Lights')!)).toBe(true)
  // The other scenes are still being changed after _deleteScene has returned, so the toast has to
  // be waited for.
  await vi.waitFor(() => expect(toast.mock.lastCall![0]).toMatch(/Evening$/))
  // the list shows what is left to do
  expect(read).toHaveBeenCalledTimes(2)
  // The failed change must not look as if it had worked: the scene is in the list again with its
  // one action.
  await vi.waitFor(() => expect(SceneStore.getSceneWithID('Evening')!.taskList).toHaveLength(1))
})

it('says why if the cloud gives no id for a new tag', async () => {
  vi.spyOn(phone, 'isAndroid', 'get').mockReturnValue(false)
  // The call doesn't throw but resolves to an object with an error and no id, so the answer itself
  // has to be examined.
  vi.spyOn(sceneHttp, 'getSceneObjectId').mockResolvedValue({ error: 500 })
  const tell = vi.spyOn(HttpErrorCodes, 'interceptorWithV2').mockReturnValue()
  openTagWriter(page.navigation, new SceneEntity(), vi.fn())
  await vi.waitFor(() => expect(tell).toHaveBeenCalledOnce())
})

it('doesn’t offer scenes to run that run the edited one themselves', () => {
  // b runs c, and c runs a and b. So for "a" both are ruled out, b only by way of c, and since b
  // and c run each other the search has to end despite the circle. d stays, because the scene it
  // runs doesn't exist. e belongs to another home.
  SceneStore.setSceneList([
    aScene('a'),
    aScene('b', { operations: [runAction('c')] }),
    aScene('c', { operations: [runAction('a'), runAction('b')] }),
    aScene('d', { operations: [runAction('gone')] }),
    aScene('e', { familyid: 'joined' }),
    anAutomation('f', { operations: [{ actionType: 'scene', sceneInfo: { id: 'g', action: 'disable' } }] }),
    anAutomation('g'),
  ])
  // The first argument tells whether the scenes are to be run or to be switched on and off. Run
  // offers no automation here, so f and g are missing from the first result; for switching, only
  // they remain.
  const offer = (isOperate: boolean, id: string) => getOfferedScenes(isOperate, id).map((scene) => scene.id)
  // automations may switch each other, and themselves
  expect([offer(true, 'a'), offer(false, 'g')]).toEqual([['d'], ['f', 'g']])
})
