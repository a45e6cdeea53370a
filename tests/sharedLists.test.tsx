/*
 * Runs the same three tests on each kind of list that several phones can edit. `cloud.list` is the
 * one true copy: the mocks read and write it, and the tests change it directly to play the other
 * phone. Each record in `lists` installs its own mocks in `open` and returns an `Editor`, which
 * hides how that list is read, refreshed and saved. The list has to be filled before `open` is
 * called, because the editors pick their entry from it at once. After each test the spies and the
 * scene store are reset.
 */
import { runInAction } from 'mobx'
import { homeStore } from '../src/things/model/HomeStore'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { ShareHttp } from '../src/connectivity/devices/ShareHttp'
import { ThingHttp } from '../src/connectivity/devices/ThingHttp'
import { energyRequests } from '../src/connectivity/http/requests/energy'
import * as http from '../src/connectivity/http/request'
import { OperatorUtils } from '../src/connectivity/operator/OperatorUtils'
import { RequestQueueOperator } from '../src/connectivity/operator/RequestQueueOperator'
import { netWorkStore } from '../src/core/session/NetWorkStore'
import type { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../src/families/lights/belts/protocol/BELT_PROTOCOL'
import { ownScenesOf } from '../src/families/lights/belts/scenes/ownScenes'
import { websitesOf } from '../src/families/panels/miravoPro/pages/websites'
import { changeThemostatName } from '../src/families/panels/miravoPro/thermostat/edits'
import { DeviceSceneHttp } from '../src/families/panels/miravoPro/thermostat/DeviceSceneHttp'
import { getThermostats } from '../src/families/panels/miravoPro/thermostat/record'
import { periodsOf } from '../src/families/panels/switchPanel/periods'
import { slotsOf } from '../src/families/sensors/doorbell/slots'
import { _updateScene } from '../src/features/scenes/edit/saveScene'
import { agreementOf } from '../src/features/sharing/devices/manage'
import { loadGroups } from '../src/features/smart-centre/core/energy'
import { groupRecord } from '../src/features/smart-centre/energy/groups'
import * as smartCenterHttp from '../src/features/smart-centre/core/smartCenterHttp'
import { editedRule, loadRules, rulesOfHome } from '../src/features/smart-centre/presence/rules'
import { Draft } from '../src/things/changes/Draft'
import { entryOf, type Stored } from '../src/things/changes/stored'
import { aHome } from '../src/things/kits/aHome'
import type { Thing } from '../src/things/model/Thing'
import { SceneEntity } from '../src/things/scenes/SceneEntity'
import { sceneHttp } from '../src/things/scenes/sceneHttp'
import { SceneStore } from '../src/things/scenes/SceneStore'
import type { Family, Params } from '../src/things/templates/template'
import * as cloudTimers from '../src/things/timers/cloudTimers'
import { connectFarDevices, FarDevice, weeklyTimer } from '../src/things/timers/testing/FarDevice'
import { TimerManager } from '../src/things/timers/TimerManager'
import { DialogUtil } from '../src/ui/dialogs/DialogUtil'
import { ToastUtil } from '../src/ui/toasts/ToastUtil'

// Lists that several phones change: while an entry is open here, another phone changes or deletes it.

const manifests = import.meta.glob<Family>('../src/families/*/module.ts', { eager: true, import: 'default' })
const families = await Promise.all(Object.values(manifests).map(({ templates }) => templates()))
const rows = families.flatMap((family) => family.default)

/** The list as the cloud or the device has it. Its first entry is open on this phone. */
const cloud: { list: Params[] } = { list: [] }
/** Creates a successful answer of the cloud. */
const ok = (data: object = {}) => ({ error: 0, data }) as never
/**
 * Keeps the cloud's list and the phone's state from sharing objects. Otherwise a change on one
 * side would show on the other without any request or report.
 */
const copy = <T,>(value: T): T => structuredClone(value)

/**
 * What the three tests need of an editor, whether it works with a `Draft` or with functions of its
 * own.
 */
interface Editor {
  /** What this phone shows of the open entry. */
  show(): Params | undefined
  /** Brings the other phone's changes, by a request of the page or a report of the device. */
  hear(): unknown
  /** Changes these fields of what was opened, and answers whether that is saved. */
  save(mine: Params): Promise<boolean>
}
/** Opens an entry as the app's editors do. */
function openInDraft<T extends object | undefined>(
  source: Stored<T>,
  hear: () => unknown = () => source.refresh!(),
): Editor {
  // The draft is opened on the source once, so it lives through the other phone's change and the
  // save that follows.
  const draft = new Draft(source)
  return {
    show: () => draft.value,
    hear,
    save(mine) {
      draft.edit(mine as Partial<NonNullable<T>>)
      return draft.save()
    },
  }
}
/** Opens the first entry of a list. */
const openFirst = (list: Stored<any>, hear?: () => unknown): Editor =>
  openInDraft(entryOf<any>(list, list.getKnown()[0]), hear)

/** A device that keeps the list in `params`, or the cloud for it. */
function aDevice(uiid: number, place: 'params' | 'tags' | '', key = ''): Thing {
  // Builds the fields anew at each call, so a later request gets the list as it is then. With an
  // empty `place` the device itself holds no list.
  const getFields = () => (place ? { [place]: { [key]: copy(cloud.list) } } : {})
  vi.spyOn(ThingHttp, 'getSingleThing').mockImplementation(
    async () => ({ thingList: [{ itemType: 1, itemData: getFields() }] }) as never,
  )
  const [thing] = aHome(rows, { uiid, ...getFields() }).things
  // Plays the device: it takes over the whole list from the command and then reports the same
  // params back. A list that was sent without the other phone's change would therefore overwrite
  // that change in `cloud.list`.
  vi.mocked(OperatorUtils.handle).mockImplementation(async (to, params) => {
    cloud.list = copy(params[key])
    to.updateParams(params)
    return { error: 0 }
  })
  return thing!
}
/** Returns a function by which the device reports its present list to this phone. */
const reportList = (thing: Thing, key: string) => () => thing.updateParams({ [key]: copy(cloud.list) })

/**
 * Drops the timer's own id. Entries here are known by `id`, which the timers' `open` translates to
 * `mId` and back.
 */
const { mId: _, ...timer } = weeklyTimer('')

/** A list to test: an entry of it, and what this phone (`mine`) and another one (`theirs`) change in that. */
interface SharedList {
  /**
   * Has no id, as the tests make the entries `a` and `b` from it.
   */
  entry: Params
  /**
   * Must not touch the fields of `theirs`. Otherwise the second test couldn't tell a merged entry
   * from an overwritten one.
   */
  mine: Params
  theirs: Params
  /** It is saved as a whole, so another phone's change to the same entry is lost. */
  isWhole?: true
  /**
   * Expects a filled `cloud.list`, and has to set up its spies each time, since they are removed
   * after each test.
   */
  open(): Editor | Promise<Editor>
}
const lists: Record<string, SharedList> = {
  'quiet times of a doorbell': {
    entry: { enable: true, cycle: '1,', type: 'allDay' },
    mine: { enable: false },
    theirs: { cycle: '1,2,' },
    open() {
      const thing = aDevice(233, 'params', 'doNotDisturbTimeSlots')
      // The news comes as a report of the device here, not by a request of the page.
      return openFirst(slotsOf(thing), reportList(thing, 'doNotDisturbTimeSlots'))
    },
  },
  'web pages of a panel': {
    entry: { name: 'News', url: 'https://news.test' },
    mine: { name: 'Paper' },
    theirs: { url: 'https://paper.test' },
    open() {
      const thing = aDevice(195, 'params', 'websites')
      return openFirst(websitesOf(thing), reportList(thing, 'websites'))
    },
  },
  'thermostats of a panel': {
    entry: { name: 'Hall', enable: false, precision: 1, operations: [], triggerType: 'manual', type: 'heat' },
    mine: { name: 'Bath' },
    theirs: { precision: 2 },
    open() {
      const thing = aDevice(195, 'params', 'temp_control')
      // Leads these commands to the mocked `OperatorUtils.handle` as well, which stores the list.
      vi.spyOn(RequestQueueOperator, 'handleWithVibrate').mockImplementation((to, params) =>
        OperatorUtils.handle(to as Thing, params),
      )
      vi.spyOn(DeviceSceneHttp, 'getSceneDetailsByDeviceId').mockResolvedValue(ok({ scenes: [] }))
      return {
        show: () => getThermostats(thing)[0],
        hear: reportList(thing, 'temp_control'),
        // Only the name is passed on, so `mine` can't hold another field for this list.
        save: async ({ name }) => (await changeThemostatName('a', name, thing)) === 'success',
      }
    },
  },
  'heating periods of a panel': {
    entry: { week: [2], allDay: false, from: '06:00', to: '08:00', temperature: 20 },
    mine: { temperature: 22 },
    theirs: { to: '09:00' },
    async open() {
      // The cloud's timers carry their id as `tid`. It is renamed on the way out and back again
      // when the list is posted, so the tests can look for `id` as in the other lists.
      const read = () => ok({ spanInfo: { timers: cloud.list.map(({ id, ...one }) => ({ tid: id, ...one })) } })
      vi.spyOn(cloudTimers, 'getCloudTimerList').mockImplementation(async () => read())
      // A post replaces the whole list and is answered with the new one.
      vi.spyOn(cloudTimers, 'postCloudTimerList').mockImplementation(async ({ spanInfo }) => {
        cloud.list = spanInfo.timers.map(({ tid, ...one }: Params) => ({ id: tid, ...one }))
        return read()
      })
      const list = periodsOf(aDevice(133, ''), 'ATC')
      // The periods come from the cloud, so they have to be loaded before `openFirst` can take the
      // first known one.
      await list.refresh!()
      return openFirst(list)
    },
  },
  'own scenes of a belt': {
    entry: { name: 'Lagoon', diySpeed: 1, diyBright: 2, diyMode: 3, diyRGB: [[1, 2, 3]] },
    mine: { name: 'Reef' },
    theirs: { diySpeed: 9 },
    open() {
      const getBelt = ({ protocol }: Thing) => protocol as unknown as RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL
      // Only the protocol knows the key of the tag. A first belt is created just to ask for it,
      // and the second one then has the list under that key.
      const key = getBelt(aDevice(137, '')).getSceneTagUserKey()
      const belt = getBelt(aDevice(137, 'tags', key))
      // Saving the tags is what changes the cloud's list here, not a command to the belt.
      vi.spyOn(ThingHttp, 'saveTags').mockImplementation(async (_, data) => {
        cloud.list = data!.tags![key]
        return { error: 0 }
      })
      return openFirst(ownScenesOf(belt))
    },
  },
  'rules of a home': {
    entry: { name: 'Evening', enable: true, from: '19:00', to: '23:00', repeat: { type: 'oneShot' }, executors: [] },
    mine: { name: 'Night' },
    theirs: { enable: false },
    async open() {
      vi.spyOn(smartCenterHttp, 'smartCenterPresenceSimulationGet').mockImplementation(async () =>
        ok({ randomSwitches: copy(cloud.list) }),
      )
      // An update carries all rules of the home, so it replaces the list as a whole.
      vi.spyOn(smartCenterHttp, 'smartCenterPresenceSimulationUpdate').mockImplementation(async (next) => {
        cloud.list = next.randomSwitches as never
        return ok()
      })
      await loadRules()
      const list = rulesOfHome()
      // The draft works on what `editedRule` makes of the entry, while news comes by refreshing
      // the list that the entry belongs to.
      return openInDraft(editedRule(entryOf(list, list.getKnown()![0]!)), () => list.refresh!())
    },
  },
  'groups of meters': {
    entry: { name: 'Kitchen', devices: [] },
    mine: { name: 'Cooking' },
    theirs: { alarm: { switch: true } },
    async open() {
      // Answers whatever request is sent with the full list, led by a group `all` that isn't in
      // `cloud.list`.
      vi.spyOn(http, 'sendWhole').mockImplementation(async ({ method }, fields: Params) => {
        // A change replaces the group with the same id. If that group has been deleted, nothing
        // matches and the list stays as it is.
        if (method === energyRequests.change.method)
          cloud.list = cloud.list.map((one) => (one['id'] === fields['id'] ? fields : one))
        return { json: ok([{ id: 'all' }, ...copy(cloud.list)]), headers: new Headers() }
      })
      await loadGroups()
      return openInDraft(groupRecord('a'), loadGroups)
    },
  },
  'people with a device': {
    entry: { comment: 'Ann', authority: { updateTimers: true } },
    mine: { comment: 'Aunt Ann' },
    theirs: { authority: { updateTimers: false } },
    open() {
      // A receiver is known by `apikey`, which takes the place of the entry's `id`.
      const createReceiver = ({ id: apikey, ...one }: Params) => ({ apikey, ...one })
      aHome(rows, { uiid: 1, shareTo: cloud.list.map(createReceiver) })
      vi.spyOn(ThingHttp, 'getSingleThing').mockImplementation(
        async () => ({ thingList: [{ itemType: 1, itemData: { shareTo: cloud.list.map(createReceiver) } }] }) as never,
      )
      // Changes only the fields that were sent, and only for this person. `deviceid` is taken out
      // so that it doesn't become part of the entry.
      vi.spyOn(ShareHttp, 'modifiedShare').mockImplementation(async ({ apikey, deviceid: _, ...next }: Params) => {
        cloud.list = cloud.list.map((one) => (one['id'] === apikey ? { ...one, ...next } : one))
        return ok()
      })
      return openInDraft(agreementOf('device 0', 'a'))
    },
  },
  scenes: {
    entry: { name: 'Leave', sceneType: 'manual', familyid: 'own', iconIndex: 1, operations: [] },
    mine: { name: 'Go' },
    theirs: { iconIndex: 2 },
    open() {
      vi.spyOn(sceneHttp, 'readAllSceneList').mockImplementation(async () => copy(cloud.list))
      // Merges what the scene wants to update into the stored one. For a deleted scene there is no
      // match, so it doesn't come back.
      vi.spyOn(sceneHttp, 'updateScene').mockImplementation(async (scene) => {
        cloud.list = cloud.list.map((one) => (one['id'] === scene.id ? { ...one, ...scene.createUpdateParams() } : one))
        return {}
      })
      // Puts the list straight into the store. It also runs once before the scene is opened, as
      // the store is empty until then.
      const hear = () => SceneStore.setSceneList(copy(cloud.list))
      hear()
      const before = new SceneEntity(SceneStore.getSceneWithID('a')!)
      return {
        show: () => SceneStore.getSceneWithID('a'),
        hear,
        // Gets the edited scene and the one that was opened, so that the two can be compared.
        // `mine` goes onto a new entity, which leaves `before` as it was.
        save: (mine) => _updateScene(Object.assign(new SceneEntity(before), mine), before),
      }
    },
  },
  timers: {
    entry: timer,
    mine: { do: { switch: 'off' } },
    theirs: { at: '45 7 * * 1,2' },
    isWhole: true,
    open() {
      // Kept outside of `open`, so that `afterEach` can end the connection even if a test fails.
      disconnect = connectFarDevices()
      const device = new FarDevice()
      // Makes the device's timers a view of `cloud.list`: reading turns `id` into `mId`, writing
      // turns it back. So what the other phone changes is on the device at once.
      Object.defineProperty(device, 'timers', {
        get: () => cloud.list.map(({ id: mId, ...one }) => ({ ...one, mId })),
        set(timers: Params[]) {
          cloud.list = timers.map(({ mId: id, ...one }) => ({ ...one, id }))
        },
      })
      const { thing } = device.read()
      const find = () => thing.timerData.enableTimerList.find(({ mId }) => mId === 'a')
      // A clone from the moment of opening. Saving sends all of it, so `at` goes back to its old
      // value even if the other phone has set `45 7 * * 1,2`. That is why this list is marked
      // `isWhole`.
      const opened = find()!.cloneTimer(thing)
      return {
        show: find,
        hear: () => device.read(),
        save: async (mine) => (await TimerManager.editTimer(thing, Object.assign(opened, mine))).error === 0,
      }
    },
  },
}

/**
 * Declared after `lists`, which works because `open` is only called once the tests run.
 */
let disconnect: (() => void) | undefined
beforeEach(() => {
  runInAction(() => {
    netWorkStore.network.isNetConnected = true
    homeStore.currentHome = { id: 'here', name: 'Here', familyType: 1 }
  })
  vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  // Answers a warning with false at once, as nobody is there to tap a button.
  vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(false)
})
afterEach(() => {
  // Only the timers set this, so it is undefined after the tests of other lists.
  disconnect?.()
  disconnect = undefined
  SceneStore.clearSceneStore()
  vi.restoreAllMocks()
})

describe.each(Object.entries(lists))('%s', (_, { entry, mine, theirs, isWhole, open }) => {
  // Both entries are alike but for their id. The second one shows whether a save touches a
  // neighbour.
  const [first, second] = [
    { ...entry, id: 'a' },
    { ...entry, id: 'b' },
  ]
  const changeElsewhere = (...list: Params[]) => (cloud.list = copy(list))
  /** Fills the list with two entries, and opens the first one's editor. */
  const openEditor = () => {
    // The order matters: `open` reads the list that is set here.
    changeElsewhere(first, second)
    return open()
  }

  it('show what another phone has changed until the user changes something here', async () => {
    const editor = await openEditor()
    changeElsewhere({ ...first, ...theirs }, second)
    // Nothing has been edited yet, so the news has to appear in the editor.
    await editor.hear()
    expect(editor.show()).toMatchObject(theirs)
  })
  it('keep another phone’s change when the user changes something else', async () => {
    const editor = await openEditor()
    // `hear` isn't called here. The phone hasn't been told of the change when it saves, and must
    // not undo it.
    changeElsewhere({ ...first, ...theirs }, second)
    expect(await editor.save(mine)).toBe(true)
    const findEntry = (id: string) => cloud.list.find((one) => one['id'] === id)
    // For the quiet times, entry `a` must have the other phone's cycle `1,2,` and `enable: false`
    // from here. A list that is saved as a whole must have the opened entry with `mine` on top. In
    // both cases `b` stays as it was.
    expect([findEntry('a'), findEntry('b')]).toMatchObject([{ ...(isWhole ? first : theirs), ...mine }, second])
  })
  it('don’t get back an entry that another phone has deleted', async () => {
    const editor = await openEditor()
    // Only `b` is left, while the editor still has `a` open and hears nothing of it before saving.
    changeElsewhere(second)
    expect(await editor.save(mine)).toBe(false)
    // The lengths are compared as well, so an entry `a` that came back would fail here.
    expect(cloud.list).toMatchObject([second])
  })
})
