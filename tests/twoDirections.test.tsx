/*
 * Sends or saves commands that would turn on two channels at once, by way of pages, split
 * channels, scenes, groups, timers and plug-ins. Two rules are tested: a relay with `workMode` 2
 * is a motor and refuses to have its channels switched, while locked channels get a changed
 * command that turns one on and the other off. Things come from `aHome`; `send` records what would
 * reach a device, and `aGroup` records the scenes that are saved. The tests share `sceneWorld` and
 * `currentUserStore`, so whatever they change there must be put back.
 */
import { afterEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import type { DeviceGroup } from '../src/connectivity/device'
import { ThingHttp } from '../src/connectivity/devices/ThingHttp'
import { cloudTransport } from '../src/connectivity/operator/cloudTransport'
import { commandGroup } from '../src/connectivity/operator/groupCommand'
import { operatorWorld } from '../src/connectivity/operator/operatorWorld'
import { sendOverTransport } from '../src/connectivity/operator/transport'
import { WsErrors } from '../src/connectivity/socket/wsErrors'
import * as http from '../src/connectivity/http/request'
import { currentUserStore } from '../src/core/session/CurrentUserStore'
import { leaveThermostats } from '../src/families/panels/heaters/leaveThermostats'
import { changeGroups, putGroup } from '../src/features/device-settings/lock/locks'
import { readSettings, saveWorkMode } from '../src/families/switches/relay/workMode'
import settingRows from '../src/features/device-settings/settings'
import { changeMembers, getRows } from '../src/features/homes/position/groupMembers'
import { isSwitchable } from '../src/features/smart-centre/core/facts'
import { MyDeviceWidgetController, MySceneWidgetUtil } from '../src/features/widgets/app/controllers'
import { executeScene, type SceneItem } from '../src/features/widgets/core/requests'
import { hasOneButton } from '../src/features/widgets/companions/hasOneButton'
import { guardRequest } from '../src/things/command/guardThing'
import { aHome } from '../src/things/kits/aHome'
import { freshness } from '../src/things/model/freshness'
import { GroupEntity } from '../src/things/model/GroupEntity'
import type { Thing } from '../src/things/model/Thing'
import { prepareSplitChannels, SplitChannelStore } from '../src/things/split/SplitChannelStore'
import { loadSceneTypes } from '../src/things/templates/later'
import { getMisfits, offerToAdapt } from '../src/things/scenes/adaptScenes'
import { followMisfits } from '../src/features/scenes/misfits/followMisfits'
import { getMisfitNotice } from '../src/features/scenes/misfits/misfitNotice'
import { findMisused } from '../src/things/scenes/findMisused'
import { VERIFY_CODE } from '../src/things/scenes/sceneContract'
import { createOperations } from '../src/things/scenes/sceneDevices'
import { SceneEntity } from '../src/things/scenes/SceneEntity'
import { sceneHttp } from '../src/things/scenes/sceneHttp'
import { requestAllSceneList } from '../src/things/scenes/sceneService'
import { sceneWorld } from '../src/things/scenes/sceneWorld'
import type { Family, Params } from '../src/things/templates/template'
import { DurationTimer } from '../src/things/timers/DurationTimer'
import { TimerManager } from '../src/things/timers/TimerManager'
import { OVERTAKEN } from '../src/things/timers/timerTypes'
import { DialogUtil } from '../src/ui/dialogs/DialogUtil'

// Two channels, such as both directions of a motor or heating and cooling, never get power at once, from any page or scene.

const manifests = import.meta.glob<Family>('../src/families/*/module.ts', { eager: true, import: 'default' })
/**
 * The families load at the top level, so `rows` is complete before the first test is run.
 */
const families = await Promise.all(Object.values(manifests).map(({ templates }) => templates()))
const rows = families.flatMap((family) => family.default).filter(({ uiid }) => uiid < 1_000_000)
const bothOn = { switches: [0, 1].map((outlet) => ({ outlet, switch: 'on' })) }
const bothOff = { switches: [0, 1].map((outlet) => ({ outlet, switch: 'off' })) }

// This undoes spies only. Functions assigned directly to `sceneWorld` have to be restored by the
// test that replaced them.
afterEach(() => void vi.restoreAllMocks())

/** Sends a command. Returns what of it has reached the device, and the error. */
async function send(thing: Thing, params: Params) {
  const reached: Params[] = []
  // Only the last step is replaced. The rest is the real cloud transport, and the command still
  // goes through `sendOverTransport`.
  const transport = {
    ...cloudTransport,
    // `push` returns the new length, so the first command answers 1 - 1 = 0, which means success.
    // A second one would answer 1 and show up as an error.
    send: async (command: { params: Params }) => ({ error: reached.push(command.params) - 1 }),
  }
  const { error } = await sendOverTransport(transport, { thing, params, update: () => undefined })
  return { error, reached }
}

/**
 * A group of these devices, and a scene that turns both channels on. `stored` has the actions of the scenes that were
 * saved.
 */
function aGroup(things: Thing[]) {
  const group = new GroupEntity({ itemType: 3, itemData: { id: 'g', name: 'Both', family: {} } })
  // The group takes its type from the first device, so the list must have at least one.
  group.adoptType(things[0]!)
  group.deviceList = things
  // The real functions are kept before they are replaced, for the cleanup below.
  const { findThing, isHere, isOwnHome } = sceneWorld
  sceneWorld.findThing = (id) => [group, ...things].find(({ deviceid }) => deviceid === id)
  sceneWorld.isHere = sceneWorld.isOwnHome = () => true
  // Builds the action in the form in which it is stored, so tests can compare whole actions.
  const actionOf = (params: Params) => ({ actionType: 'deviceGroup', deviceGroupInfo: { groupId: 'g', params } })
  const scene = { id: 's', name: 'Warm', sceneType: 'manual', operations: [actionOf(bothOn)] }
  vi.spyOn(sceneHttp, 'readAllSceneList').mockResolvedValue([scene])
  // Gets one entry for each save, and each entry is the scene's list of actions. `[[action]]` is
  // thus one save with one action, and `[[]]` is one save that left no action.
  const stored: unknown[] = []
  vi.spyOn(sceneHttp, 'updateScene').mockImplementation(async (one) => {
    stored.push(one.createUpdateParams()['operations'])
    return {} as never
  })
  currentUserStore.at = 'token'
  onTestFinished(() => {
    Object.assign(sceneWorld, { findThing, isHere, isOwnHome })
    currentUserStore.at = ''
  })
  return { group, stored, actionOf }
}

describe.each([126, 165, 211])('type %i as a motor', (uiid) => {
  // `workMode` 2 makes it a motor. The tags for both channels are those of a device that could be
  // split, so the refusal has to come from the mode.
  const motor = { uiid, params: { workMode: 2, ...bothOff }, tags: { channelSplit: { 0: {}, 1: {} } } }
  // The second device differs from the first only in `workMode`, and shows that the same type may
  // still switch its channels when it drives lamps.
  const openMotorAndLamps = () =>
    aHome(rows, motor, { ...motor, params: { ...motor.params, workMode: 1 } }).things as [Thing, Thing]

  it('gets no command that switches a single channel, from any page', async () => {
    const [thing, lamps] = openMotorAndLamps()
    const { ERROR_OTHER_WORK } = WsErrors
    expect(await send(thing, bothOn)).toEqual({ error: ERROR_OTHER_WORK.error, reached: [] })
    // Only `switches` is taken out. Other fields in the same command still reach the motor, and
    // the answer is a success.
    expect(await send(thing, { ...bothOn, lightSwitch: 'on' })).toEqual({ error: 0, reached: [{ lightSwitch: 'on' }] })
    expect((await send(lamps, bothOn)).reached).toEqual([bothOn])
    // A split channel has its own thing, but its commands must meet the same refusal as those of
    // the whole device.
    const [channel] = SplitChannelStore.getSplitChannelThingList(thing)
    expect((await send(channel!, channel!.protocol.toggle!(false))).reached).toEqual([])
  })

  it('is never offered as two separate channels', async () => {
    const [thing, lamps] = openMotorAndLamps()
    // The scene types load separately, and `createOperations` below needs them.
    await loadSceneTypes([thing])
    for (const one of [thing, lamps]) prepareSplitChannels(one)
    // The motor has the same type as the lamps, yet it gets no row as a possible member of their
    // group.
    expect(getRows(lamps, new Map()).map(({ deviceEntity }) => deviceEntity)).toEqual([lamps])
    expect([isSwitchable(thing, [uiid]), hasOneButton(thing), thing.isSplitChannelDevice]).toEqual([
      false,
      false,
      false,
    ])
    // Even when the task is filled in as if both channels had been chosen, it yields nothing to
    // store.
    const [task] = createOperations(thing, [], false).filter(({ key }) => key === 'switches')
    Object.assign(task!, { value: bothOn.switches, disable: false })
    expect(task!.getServerParams()).toEqual({})
    const [entry] = MyDeviceWidgetController.getCustomAppWidgetThingList([thing])
    // Types without a widget have no entry, and the empty object passes here. The next line makes
    // sure that an entry is missing only for those.
    expect(entry ? MyDeviceWidgetController.createItem(entry) : {}).not.toMatchObject({ workMode: 1 })
    expect(Boolean(entry)).toBe(Boolean(thing.template.widgetType)) // which has buttons for a motor
    const powerOn = (settingRows as { label?: string; when?(of: Thing): boolean }[]).find(
      ({ label }) => label === 'ENERGIZING_STATE',
    )
    expect(powerOn!.when!(thing)).toBe(false)
  })

  it('isn’t switched by scenes that were made before it drove a motor', async () => {
    const [thing, lamps] = openMotorAndLamps()
    const sendRequest = vi.spyOn(http, 'send').mockResolvedValue({ error: 0 })
    const { findThing } = sceneWorld
    sceneWorld.findThing = (id) => [thing, lamps].find(({ deviceid }) => deviceid === id)
    onTestFinished(() => void (sceneWorld.findThing = findThing))
    const createScene = ({ deviceid }: Thing) =>
      SceneEntity.createFromServerData({
        sceneType: 'manual',
        operations: [{ actionType: 'device', deviceInfo: { deviceid, params: bothOn } }],
      })
    // Both scenes hold the same action and differ only in the device it is for.
    const [old, fine] = [createScene(thing), createScene(lamps)]
    expect([findMisused(old), findMisused(fine)]).toEqual([thing, undefined])
    expect([old, fine].map(MySceneWidgetUtil.judgeIsSupportScene)).toEqual([false, true])
    const { ERROR_OTHER_WORK } = WsErrors
    // The error comes back without a request, so the scene is refused before the cloud hears of
    // it.
    expect([await sceneHttp.excuteScene(old, 'nfc'), sendRequest.mock.calls]).toEqual([ERROR_OTHER_WORK, []])
    expect(await old.sendNormalOperations()).toMatchObject({ error: ERROR_OTHER_WORK.error })
    // Array items are evaluated in order, so the calls are counted after the scene has run. The
    // single request belongs to the lamps, which means that the attempts with the old scene sent
    // none.
    expect([await fine.sendNormalOperations(), sendRequest.mock.calls.length]).toEqual([{ error: 0 }, 1])
    const sender = { requestUrl: '', userAt: '' }
    // For a scene that is marked as not existing, the widget's request rejects instead of
    // resolving with an error.
    await expect(executeScene(sender, { id: 's', isNotExist: true } as SceneItem)).rejects.toThrow()
  })

  it('refuses a timer that was begun before it drove a motor', async () => {
    const [, lamps] = openMotorAndLamps()
    const timer = new DurationTimer(lamps)
    // The timer notes what the relay drove when it was begun.
    timer.madeFor = lamps.protocol.work
    // The local thing still has `workMode` 1, so the change can only be noticed by reading the
    // device from the cloud before the timer is added.
    const itemData = { params: { workMode: 2, timers: [] } } // another phone has turned it over since
    vi.mocked(ThingHttp.getSingleThing).mockResolvedValue({ thingList: [{ itemType: 1, itemData }] })
    expect((await TimerManager.addTimer(lamps, timer)).error).toBe(OVERTAKEN.OTHER_WORK)
  })
})

it('of channels that exclude each other, one goes on and the other off, for all types', async () => {
  const locks = [{ enabled: true, outlets: [0, 1] }]
  const seen: number[] = []
  for (const { uiid } of rows) {
    const [thing] = aHome(rows, { uiid, params: { ...bothOff, workMode: 1, locks } }).things as [Thing]
    const { protocol, template } = thing
    // Skips types with fewer than two channels, those whose channels can't be locked, and those
    // that are a single fan.
    if ((template.device.size ?? 1) < 2 || !protocol.lockObject?.hasEnableLock || protocol.isOneFan) continue
    // The argument is the present state, so `false` gives the command that turns channel 0 on.
    const pressed = protocol.toggleIndex!(0, false)
    if (!('switches' in pressed)) continue
    seen.push(uiid)
    // Both on, channel 0 alone, and the type's own toggle must all end the same way: channel 0 on
    // and channel 1 off. The partner is turned off even if the command didn't mention it. The
    // slice ignores further channels, and the `uiid` in the comparison tells which type failed.
    for (const params of [bothOn, { switches: [bothOn.switches[0]] }, pressed])
      expect([uiid, (await send(thing, params)).reached[0]!['switches'].slice(0, 2)]).toEqual([
        uiid,
        [bothOn.switches[0], bothOff.switches[1]],
      ])
    expect([uiid, hasOneButton(thing)]).toEqual([uiid, false])
  }
  // Guards against the conditions above skipping nearly all types, which would leave little
  // tested.
  expect(seen.length).toBeGreaterThan(10)
})

it('a command to a group respects the locks of each member', async () => {
  const params = { ...bothOff, locks: [{ enabled: true, outlets: [0, 1] }] }
  // Only the first member has locked channels.
  const { things } = aHome(rows, { uiid: 4, params }, { uiid: 4, params: bothOff })
  vi.spyOn(operatorWorld, 'isSupportGroupWithApi').mockReturnValue(true)
  vi.spyOn(ThingHttp, 'changeGroupStatus').mockResolvedValue({ error: 0 })
  const reached: Params[] = []
  const pressed = { switches: [{ outlet: 1, switch: 'on' }] }
  const group = { protocol: {}, template: {}, deviceList: things, groupId: 'g' } as unknown as DeviceGroup
  await commandGroup(group, pressed, {
    async sendToMember(member, own) {
      // Each member's own command passes through the same transport as a single device's, so its
      // locks are applied there at the latest.
      const answer = await send(member as Thing, own)
      reached.push(...answer.reached)
      return answer
    },
    update: () => undefined,
  })
  // Channel 1 is pressed. The locked member also gets channel 0 off, while the other gets the
  // command as it was.
  expect(reached).toEqual([{ switches: [bothOff.switches[0], bothOn.switches[1]] }, pressed])
})

// No app stands between the cloud and the devices when such a scene runs, so the stored action
// itself must already suit each member.
describe('a scene for a group, which the cloud runs alone', () => {
  const locks = [{ enabled: true, outlets: [0, 1] }]
  // Does what choosing both channels in the scene editor amounts to: takes the group's task for
  // `switches` and gives it a value.
  const chooseBothOn = async (group: Thing) => {
    await loadSceneTypes([group])
    const task = createOperations(group, [], false).find(({ key }) => key === 'switches')!
    return Object.assign(task, { value: bothOn.switches, disable: false })
  }
  // What remains of "both on" when the channels exclude each other: the first stays on, the second
  // goes off.
  const oneOn = { switches: [bothOn.switches[0], bothOff.switches[1]] }

  it('respects the locks of each member, also later ones', async () => {
    const { things } = aHome(rows, { uiid: 4, params: bothOff }, { uiid: 4, params: { ...bothOff, locks } })
    const { group, stored, actionOf } = aGroup(things)
    // The lock of the second member is enough to change the action for the whole group.
    expect((await chooseBothOn(group)).getServerParams()).toEqual(oneOn)
    vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(true)
    // Now the first member is locked as well. The scene from the cloud still turns both on, so it
    // is rewritten once as part of the same change.
    expect(await changeGroups(things[0]!, putGroup([0, 1]), { locked: [0, 1] })).toBe(true)
    expect(stored).toEqual([[actionOf(oneOn)]])
  })

  it('changes before a device with locked channels joins', async () => {
    const { things } = aHome(rows, { uiid: 4, params: bothOff }, { uiid: 4, params: { ...bothOff, locks } })
    const { group, stored, actionOf } = aGroup(things.slice(0, 1))
    const write = vi.spyOn(ThingHttp, 'editGroupDevice').mockResolvedValue({ error: 0 })
    // The first question is answered with no, later ones with yes.
    vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValueOnce(false).mockResolvedValue(true)
    const addSecondDevice = () => changeMembers(group, new Map([[things[1]!.deviceid, true]]))
    // After a no, neither the scene nor the membership has changed.
    expect([await addSecondDevice(), stored, write.mock.calls]).toEqual([false, [], []])
    await addSecondDevice()
    expect(stored).toEqual([[actionOf(oneOn)]])
  })

  it('can be adapted when another client has locked the channels', async () => {
    const { things } = aHome(rows, { uiid: 4, params: bothOff }, { uiid: 4, params: bothOff })
    const { stored, actionOf } = aGroup(things)
    await requestAllSceneList()
    expect(getMisfits()).toEqual([])
    // Stands for news from another client. The misfits must follow from the devices' present
    // params, without loading the scenes again.
    things[1]!.updateParams({ locks })
    expect(getMisfits().map(({ name }) => name)).toEqual(['Warm'])
    const stop = followMisfits() // it may begin after the scenes have come
    expect(getMisfitNotice({} as never)).toBeDefined()
    stop()
    vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(true)
    const load = vi.spyOn(freshness, 'load').mockResolvedValue()
    await offerToAdapt()
    // The adapted scene is saved once and no longer counts as a misfit.
    expect([stored, getMisfits()]).toEqual([[[actionOf(oneOn)]], []])

    // The spy answers with the scene that turns both on, so there is a misfit again.
    await requestAllSceneList()
    // The locks vanish during the load inside `offerToAdapt`. The action must be worked out from
    // the params after that load; the earlier ones would turn channel 1 off for no reason.
    load.mockImplementation(async () => things[1]!.updateParams({ locks: [] }))
    await offerToAdapt() // this phone hadn't heard that the channels are free again
    expect(stored.at(-1)).toEqual([actionOf(bothOn)])
  })

  it('is refused while one member drives a motor, and loses its action when all do', async () => {
    const relay = { uiid: 126, params: { workMode: 1, motorSwMode: 1, ...bothOff } }
    const { things } = aHome(rows, relay, { ...relay, params: { ...relay.params, workMode: 2 } })
    const { group, stored } = aGroup(things)
    const task = await chooseBothOn(group)
    // One motor among the members is enough: the task yields no params, and `verify` gives the
    // reason as an error.
    expect([task.getServerParams(), task.verify().error]).toEqual([{}, VERIFY_CODE.DUAL_M8_MODE_ERROR])
    vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(true)
    const [thing] = things as [Thing]
    vi.spyOn(thing.timerData, 'clearTimers').mockResolvedValue(true)
    // The settings are read anew at each call, so the second turn starts from the params as they
    // are then.
    const turnIntoMotor = () => saveWorkMode({ thing, mode: 2, settings: readSettings(thing) })
    await turnIntoMotor()
    // The other member was a motor already, and this turn saves no scene.
    expect(stored).toEqual([])
    // The group now consists of this device alone. It goes back to separate channels first, so
    // that the next turn is a real change.
    group.deviceList = [thing]
    thing.updateParams({ workMode: 1 })
    await turnIntoMotor()
    // One save with an empty list: the scene stays, but its only action is gone.
    expect([stored, thing.protocol.work]).toEqual([[[]], 'motor'])
  })
})

it('a relay that a panel’s thermostat switches can’t become a motor', async () => {
  // The panel's thermostat names the first device and its channel 1 as what it switches.
  const task = { HMI_ATCDevice: { id: 'device 0', outlet: 1 } }
  const { things } = aHome(rows, { uiid: 126, params: { workMode: 1, ...bothOff } }, { uiid: 133, params: task })
  const tell = vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue({} as never)
  // No function comes back for the relay, so there is nothing to go on with, and the user is told
  // once.
  expect([await leaveThermostats(things[0]!), tell.mock.calls.length]).toEqual([undefined, 1])
  // The panel itself may go on: it gets a function, which answers true when called.
  expect(await (await leaveThermostats(things[1]!))?.()).toBe(true)
})

it('requests of plug-ins follow the same rules', () => {
  const { things } = aHome(rows, { uiid: 126, params: { workMode: 2, ...bothOff } }, { uiid: 4, params: { lock: 0 } })
  const [motor, lamps] = things as [Thing, Thing]
  // The params sit deep inside an object of no fixed form, next to a null, so the guard has to
  // search the whole request.
  const aRequestWith = (params: Params) => ({ id: 'x', timers: [{ at: '07:00', do: params }], note: null })
  // For a motor the whole request is dropped, not just the part with the switches.
  expect(guardRequest(motor, aRequestWith(bothOn))).toBeUndefined()
  expect(guardRequest(lamps, aRequestWith(bothOn))).toEqual(aRequestWith(bothOn))
  lamps.updateParams({ locks: [{ enabled: true, outlets: [0, 1] }] })
  // With locks, only the nested `switches` change. The id, the time and the null stay as they
  // were.
  expect(guardRequest(lamps, aRequestWith(bothOn))).toEqual(
    aRequestWith({ switches: [bothOn.switches[0], bothOff.switches[1]] }),
  )
})
