/*
 * Checks the hubs and panels of this family against a home made by `aHome`, which returns the
 * things and a list, `sent`, of the commands that reach them. Tests play the device's part with
 * `updateParams` and the cloud's part with spies on the HTTP classes, then compare commands, cloud
 * calls and toasts. Device ids follow the order of the home: "device 0" is the hub or panel under
 * test, "device 1" the next one. Spies outlive the helper that sets them, so a test that counts
 * calls clears them first.
 */
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { act, fireEvent, render, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import { beforeEach, describe, expect, it, test, vi } from 'vitest'
import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { enqueue } from '../../connectivity/operator/presses'
import { RequestQueueOperator } from '../../connectivity/operator/RequestQueueOperator'
import { HttpErrorCodes } from '../../core/errors/HttpErrorCodes'
import { AppEventEmitter } from '../../core/events/AppEventEmitter'
import { due } from '../../core/due/due'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { openPage } from '../../things/detail/openPage'
import { aHome } from '../../things/kits/aHome'
import { SUB_DEVICE_ADDED, SUB_DEVICE_LEARNED } from '../../things/kits/REMOTE_SUB_DEVICES_BRIDGE_PROTOCOL'
import { freshness } from '../../things/model/freshness'
import { homeStore } from '../../things/model/HomeStore'
import type { Thing } from '../../things/model/Thing'
import { ThingsStore } from '../../things/model/ThingsStore'
import { stateOf } from '../../things/protocol/stateOf'
import { sceneHttp } from '../../things/scenes/sceneHttp'
import { SceneStore } from '../../things/scenes/SceneStore'
import type { Params } from '../../things/templates/template'
import * as cloudTimers from '../../things/timers/cloudTimers'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { guard } from './dorrik/guard'
import { followLateScenes } from './dorrik/modeScenes'
import { hubScenes } from './dorrik/scenes'
import { panelGuard } from './miravoPro/modes'
import { panelScenes } from './miravoPro/scenes'
import { PanelLog } from './miravoPro/screens'
import { SCENE_PANEL_PROTOCOL } from './scenePanel/protocol'
import { BIND_TYPE, supportBindMiravo } from './switchPanel/bindable'
import { createPeriod, findNext, findOverlap, getTarget, type Period, periodsOf } from './switchPanel/periods'
import { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL } from './switchPanel/protocol'
import { bindSource } from './switchPanel/bindSource'
import { sources } from './switchPanel/source'
import TempHumidySourceScreen from './switchPanel/TempHumidySourceScreen'
import ThermostatPage from './switchPanel/thermostatPage'
import { arrangeWidgets, removeWidget } from './switchPanel/widgets'
import templates from './templates'

const hubId = 'device 0'
const [door, window] = ['device 1', 'device 2']
/**
 * Toasts from both sources, the app's own and those for HTTP errors, land in this one list, so
 * `toasts.length` counts all that the user was told. It is emptied before each test.
 */
let toasts: unknown[]
/**
 * While this is true, the state that the app holds counts as current. A test sets it to false to
 * act as if reports were missed, so that the state has to be read from the cloud.
 */
const hasHeardAll = vi.spyOn(freshness, 'hasHeardAll', 'get')
beforeEach(() => {
  hasHeardAll.mockReturnValue(true)
  toasts = []
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void toasts.push(text) as never)
  HttpErrorCodes.ports.showToast = (text) => toasts.push(text)
})

describe('the home hub', () => {
  /** One of the hub's three security modes as the hub reports it; `sid` counts them from 1. */
  const aModeRecord = (sid: number, more: Params = {}) => ({
    sid,
    name: ['home_mode', 'away_mode', 'sleep_mode'][sid - 1],
    enable: false,
    trigger_device_lists: [{ deviceid: door, enable: true }],
    ...more,
  })
  const subDevices = [door, window].map((deviceid) => ({ deviceid, uiid: 3026 }))
  /** A hub with its three security modes and two sensors, and the commands that it gets. */
  const aHub = (params: Params = {}) => {
    // The hub's keys and `sid` count from 1, but the guard's modes count from 0: `security_2` is
    // mode 1 for the guard. `params` is spread after the modes, so a test can replace one of them.
    const modes = {
      security_1: aModeRecord(1),
      security_2: aModeRecord(2, { default_armed: true }),
      security_3: aModeRecord(3),
    }
    const { things, sent } = aHome(templates, { uiid: 204, params: { ...modes, subDevices, ...params } })
    return { hub: things[0]!, sent }
  }
  /** What a command to the hub contains. */
  const payloadOf = (command?: Params) => command?.['directive'].payload

  it('arms the default mode; after a refusal the next try sends the same command', async () => {
    const { hub, sent } = aHub()
    // Nothing is armed yet, which is `undefined` and not 0, as 0 is the first mode. The default is
    // mode 1 because `security_2` has `default_armed`.
    expect([guard.getArmed(hub), guard.getDefaultMode!(hub)]).toEqual([undefined, 1])
    // This one answer replaces the implementation that records commands, so the refused command
    // isn't in `sent`, and `sent[0]` below is that of the second try.
    vi.mocked(OperatorUtils.handle).mockResolvedValueOnce({ error: 403 })
    expect(await guard.arm(hub, 1, true)).toBe(false)
    // Not awaited yet: `arm` waits for the hub's report, which the test gives further down. The
    // one toast at the end comes from the refusal, so the successful try adds none.
    const arming = guard.arm(hub, 1, true)
    await vi.waitFor(() => expect(payloadOf(sent[0])).toEqual({ ...hub.params['security_2'], enable: true }))
    hub.updateParams({ security_2: aModeRecord(2, { enable: true }), arm_state: 1 })
    expect([await arming, guard.getArmed(hub), toasts.length]).toEqual([true, 1, 1])
    // The hub may report the state as text. '0' has to count as disarmed, although it is a truthy
    // string.
    hub.updateParams({ arm_state: '0' })
    expect(guard.getArmed(hub)).toBeUndefined()
  })

  it('tells the user if the hub accepts a command but doesn’t report its new state', async () => {
    // The clock is faked so that the wait for the hub's report passes at once. No report is given
    // within the 3000 ms, and `arm` still resolves to true, since the hub did accept the command;
    // the toast is the difference.
    vi.useFakeTimers()
    const arming = guard.arm(aHub().hub, 1, true)
    await vi.advanceTimersByTimeAsync(3000)
    vi.useRealTimers()
    expect([await arming, toasts]).toEqual([true, [expect.stringContaining('hasn’t confirmed')]])
  })

  it('a changed mode keeps its standard name and all devices, and the hub stays armed', async () => {
    // The third mode is armed: `enable` is set on `security_3`, and `arm_state` is 1. Changing
    // mode 1 therefore changes a mode that is not armed, and changing mode 2 the armed one.
    const { hub, sent } = aHub({ security_3: aModeRecord(3, { enable: true }), arm_state: 1 })
    // The new mode has the window sensor alone. The door sensor stays in the command with `enable:
    // false` instead of being left out, so the hub gets a complete list of its sensors.
    await guard.getMode(hub, 1).change((mode) => ({ ...mode, sensors: [{ id: window }] }))
    expect(payloadOf(sent[0])).toMatchObject({
      sid: 2,
      name: 'away_mode',
      trigger_device_lists: [
        { deviceid: door, enable: false },
        { deviceid: window, enable: true },
      ],
    })
    // `enable` is left out for a mode that isn't armed, and is true for the armed one below.
    // Otherwise saving a name or a sensor could change whether the hub is armed.
    expect(payloadOf(sent[0])).not.toHaveProperty('enable')
    await guard.getMode(hub, 2).change((mode) => ({ ...mode, name: 'Fishing' }))
    expect(payloadOf(sent[1])).toMatchObject({ name: 'Fishing', enable: true })
    expect(guard.getArmed(hub)).toBe(2)
  })

  it('after missed reports, a saved mode doesn’t arm the hub again, and arming keeps what another phone has set', async () => {
    // The app believes that mode 1 is armed, while `now`, the cloud's state, says that the hub was
    // disarmed and that the volume was set to 90 meanwhile.
    const { hub, sent } = aHub({ security_2: aModeRecord(2, { enable: true }), arm_state: 1 })
    const now = { security_2: aModeRecord(2, { alarm_tone: { volume: 90 } }), arm_state: 0 }
    const read = vi.spyOn(ThingHttp, 'getSingleThing')
    read.mockResolvedValue({ thingList: [{ itemType: 1, itemData: { params: now } }] })
    // From here on the held state counts as outdated, so both the change and the arming have to
    // read `now` first. With the held state, the first command would contain `enable` and lack the
    // volume.
    hasHeardAll.mockReturnValue(false)
    await guard.getMode(hub, 1).change((mode) => ({ ...mode, name: 'Fishing' }))
    expect(payloadOf(sent[0])).toMatchObject({ name: 'Fishing', alarm_tone: { volume: 90 } })
    expect(payloadOf(sent[0])).not.toHaveProperty('enable')
    // Puts a mode without `alarm_tone` back into the held state. The volume of 90 in the next
    // command can then come only from another read.
    hub.updateParams({ security_2: aModeRecord(2) })
    // The result is ignored because no report follows; the test is about the command alone.
    void guard.arm(hub, 1, true)
    await vi.waitFor(() => expect(payloadOf(sent[1])).toMatchObject({ enable: true, alarm_tone: { volume: 90 } }))
    // The spy on this method is shared with the tests below, which set their own answers.
    read.mockReset()
  })

  describe('the scenes that arm it contain the settings of the mode', () => {
    const read = vi.spyOn(ThingHttp, 'getSingleThing')
    // Signs a user in and marks the home as completely loaded. Reading the hub from the cloud
    // fails by default, so a test that needs the cloud's state has to provide it. Vitest runs the
    // returned function after each test, which signs the user out and drops the scenes.
    beforeEach(() => {
      runInAction(() => {
        Object.assign(currentUserStore, { at: 'token', apikey: 'alex' })
        ThingsStore.isKnownWhole = true
      })
      read.mockRejectedValue({ error: 500 })
      return () => {
        read.mockReset()
        runInAction(() => Object.assign(currentUserStore, { at: '', apikey: '' }))
        SceneStore.clearSceneStore()
      }
    })
    /** Adds a sensor to a mode, but the scene that arms it can't be updated at first. */
    const changeMode = async () => {
      const { hub } = aHub()
      // Builds a manual scene whose action holds a whole copy of a mode, with `enable: true`. As
      // it is a copy, it goes out of date when the mode changes.
      const aScene = (id: string, sid: number) => {
        const directive = { name: 'updateSecurityMode', payload: aModeRecord(sid, { enable: true }) }
        const deviceInfo = { deviceid: hubId, params: { module: 'security', directive } }
        return { id, name: id, sceneType: 'manual', operations: [{ actionType: 'device', deviceInfo }] }
      }
      // Only "leave" arms the mode that is changed below, as guard mode 1 is `sid` 2. "sleep" is
      // there to show that scenes of other modes aren't written.
      const scenes = [aScene('leave', 2), aScene('sleep', 3)]
      SceneStore.setSceneList(scenes)
      // Gives a new copy for each read, so that edits to a scene that was read don't slip into
      // this list. For the cloud, the scenes keep their old settings throughout the test.
      vi.spyOn(sceneHttp, 'readAllSceneList').mockImplementation(async () => structuredClone(scenes))
      const write = vi.spyOn(sceneHttp, 'updateScene').mockReset()
      // The first update fails and later ones succeed. This leaves the scene due, which is the
      // state that the tests below start from.
      write.mockRejectedValueOnce({ error: 500 }).mockResolvedValue({})
      await guard.getMode(hub, 1).change((mode) => ({ ...mode, sensors: [...mode.sensors, { id: window }] }))
      await vi.waitFor(() => expect(toasts).toEqual([expect.stringContaining('old settings')]))
      // One call, which is the failed one for "leave". The tests below count on from here: a
      // second call means that the scene was updated later.
      expect(write).toHaveBeenCalledOnce()
      return { hub, write }
    }
    /** Waits until the scenes are no longer due, as after the app's next start. */
    const finish = async () => {
      // Starts the work that the app does for late scenes, and stops it as soon as nothing is
      // remembered for the hub. Stopping matters, as a watcher that goes on could act in the next
      // test.
      const stop = followLateScenes()
      await vi.waitFor(() => expect(due.find('guardScenes', hubId)).toBeUndefined())
      stop()
    }

    it('they are changed with it, if necessary later', async () => {
      const { hub, write } = await changeMode()
      await finish()
      expect(write).toHaveBeenCalledTimes(2)
      // The scene's action has to equal the mode as the hub has it now, plus `enable: true`, since
      // running the scene arms the hub.
      const { id, operations } = write.mock.lastCall![0].createUpdateParams()
      expect([id, operations[0].deviceInfo.params.directive.payload]).toEqual([
        'leave',
        { ...hub.params['security_2'], enable: true },
      ])
      // Proves that the comparison above was made with the changed mode: the door sensor from the
      // start and the window sensor that was added.
      expect(hub.params['security_2'].trigger_device_lists).toHaveLength(2)
    })

    it('they aren’t taken for changed before the hub has reported its change to the cloud', async () => {
      const { hub, write } = await changeMode()
      // Kept because the read below replaces the hub's state with the cloud's older one. The test
      // needs the new mode again to let the hub report it.
      const changed = hub.params['security_2']
      const itemData = { deviceid: hubId, params: { security_2: aModeRecord(2) } }
      // The cloud still has the mode with the door sensor alone. A scene compared with this state
      // would look up to date, although it lacks the window sensor.
      read.mockResolvedValue({ thingList: [{ itemType: 1, itemData }] } as never)
      const stop = followLateScenes()
      await vi.waitFor(() => expect(hub.params['security_2']).toEqual(itemData.params.security_2))
      // The work has to be waiting for another try. If the old state had been taken for the truth,
      // the entry would be gone and the scene would keep its old settings.
      await vi.waitFor(() => expect(due.findWaiting('guardScenes', hubId)).toBeDefined())
      stop()
      // The mocked answer refers to this same object, so changing it in place changes what the
      // next read returns.
      itemData.params.security_2 = changed
      hub.updateParams({ security_2: changed })
      await finish()
      expect(write).toHaveBeenCalledTimes(2)
    })

    it('a day later, the user is asked first, and again until the scenes are changed', async () => {
      const { write } = await changeMode()
      // The user declines the first time and agrees from then on.
      const ask = vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValueOnce(false).mockResolvedValue(true)
      // Moves the clock by 86,400,000 ms, which is 24 hours, after the change was remembered. The
      // work is then a day old when the follower starts.
      const tomorrow = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 86_400_000)
      const stop = followLateScenes()
      await vi.waitFor(() => expect(due.findWaiting('guardScenes', hubId)).toBeDefined())
      stop()
      // Asked once, and still only the failed write from the beginning: declining neither updates
      // the scene nor forgets the work.
      expect([ask.mock.calls.length, write.mock.calls.length]).toEqual([1, 1])
      await finish()
      // The second run asks again, and this time the scene is written.
      expect([ask.mock.calls.length, write.mock.calls.length]).toEqual([2, 2])
      tomorrow.mockRestore()
    })

    it('a day later, the user isn’t asked if no scene has old settings', async () => {
      aHub()
      SceneStore.setSceneList([])
      const ask = vi.spyOn(DialogUtil, 'askWarnDialog').mockReset()
      // The work is remembered with yesterday's time, and the clock is restored before the
      // follower starts, so that the entry is a day old. With an empty scene list there is nothing
      // to update, so it ends without a question.
      const yesterday = vi.spyOn(Date, 'now').mockReturnValue(Date.now() - 86_400_000)
      await due.remember('guardScenes', hubId, { home: homeStore.currentHome.id })
      yesterday.mockRestore()
      await finish()
      expect(ask).not.toHaveBeenCalled()
    })
  })

  it('a scene action contains one command only', () => {
    const { hub: device } = aHub()
    const { security: Security, bridge: Speaker } = hubScenes.taskOperations!
    const directive = { name: 'updateSecurityMode', payload: aModeRecord(1) }
    // `createWithObject` returns a list with at most this one action here. The mode in the payload
    // has `enable: false`, hence "Disarm".
    const [found] = (Security as any).createWithObject({ module: 'security', directive }, device, 'security')
    expect([found.getDesc(), found.getServerParams()]).toEqual(['Disarm', { module: 'security', directive }])
    // The speaker's action has to refuse a command for the security module; otherwise one stored
    // command would show up as two actions.
    expect((Speaker as any).createWithObject({ module: 'security', directive }, device, 'bridge')).toEqual([])
    const play = (speaker_data: Params) => {
      const params = { module: 'bridge', directive: { name: 'speaker', payload: { type: 'play_sound', speaker_data } } }
      return (Speaker as any).createWithObject(params, device, 'bridge')[0].getDesc()
    }
    // A countdown of -1 is described as lasting until the user disarms, the sound 'none' as
    // silencing the siren, and a speaker command without a sound gets no text.
    expect([play({ sound: 'alarm2', volume: 40, countdown: -1 }), play({ sound: 'none' }), play({})]).toEqual([
      'Alarm-2, 40%, until you disarm',
      'Silence the siren',
      '',
    ])
    // Choosing something for 'bridge' empties the security action. Its parameters become an empty
    // object, so the two commands can't end up in one scene action.
    found.onChangeOperation('bridge', {}, false)
    expect(found.getServerParams()).toEqual({})
  })
})

describe('the large panel', () => {
  it('ignores sensors that were removed from it', async () => {
    // One trigger is among the panel's `subDevices` and one isn't. The mode lists the first alone,
    // and the panel's `securitySetting1` is mode 0 for the guard.
    const triggers = [{ deviceid: door }, { deviceid: 'removed' }]
    const subDevices = [{ deviceid: door, uiid: 3026 }]
    const [panel] = aHome(templates, { uiid: 195, params: { securitySetting1: { triggers }, subDevices } }).things
    expect(panelGuard.getMode(panel!, 0).getKnown().sensors).toEqual([{ id: door }])
  })

  it('its log shows the names of the standard modes in the user’s language', () => {
    const pager = new PanelLog({ thing: null, getHistoryMethod: vi.fn() })
    // The log entry arrives as JSON text in `request`. A standard name such as 'away_mode' is
    // translated, while a name that the user has typed is shown as it is.
    const getLogText = (defenceName: string) =>
      pager.createResultItem({ opsTime: 1, request: JSON.stringify({ defenceName, deviceName: 'Door' }) }).bottomText
    expect([getLogText('away_mode'), getLogText('Fishing')]).toEqual([
      'Alarm in Away mode: Door',
      'Alarm in Fishing mode: Door',
    ])
  })

  it('keeps a sensor that belongs to another home', async () => {
    // No device of this home has this id. Saving the mode has to send the trigger back unchanged,
    // before the newly added one, or the change would remove a sensor that the user never touched.
    const triggers = [{ deviceid: 'elsewhere', uiid: 3026 }]
    const [panel] = aHome(templates, {
      uiid: 195,
      params: { securitySetting2: { name: 'away_mode', triggers } },
    }).things
    const request = vi.spyOn(RequestQueueOperator, 'request').mockResolvedValue({ error: 0 })
    await panelGuard.getMode(panel!, 1).change((mode) => ({
      ...mode,
      name: 'Out',
      sensors: [...mode.sensors, { id: door, uiid: 3026 }],
    }))
    expect(request.mock.lastCall![1]).toMatchObject({
      securitySetting2: { name: 'Out', triggers: [...triggers, { deviceid: door, uiid: 3026 }] },
    })
  })

  it('adds a device by id and type, and a remote by id, name and type', () => {
    // The panel has room for two devices. The counts at the end depend on this number.
    const [panel] = aHome(templates, { uiid: 195, params: { subDevMaxNum: 2 } }).things
    const { protocol } = panel!
    const emitted = vi.spyOn(AppEventEmitter, 'emit').mockReturnValue(undefined)
    protocol.addValue!('a', 3026)
    // The same device may be announced more than once, so the second call must not add a second
    // entry.
    protocol.addValue!('a', 3026)
    expect(protocol.tempSubDeviceIdArray).toEqual([{ deviceid: 'a', uiid: 3026 }])
    // With three arguments the middle one is the name, so this is a remote. Its two turns lead to
    // two events in all and to a single entry in `subDevices`; the device 'a' and the bare id
    // 'nothing' emit no event.
    for (let turn = 0; turn < 2; turn++) protocol.addValue!('r', 'Remote', 1000)
    protocol.addValue!('nothing')
    const learned = { deviceid: 'r', name: 'Remote', uiid: 1000 }
    expect(emitted.mock.calls).toEqual([
      [SUB_DEVICE_LEARNED, learned],
      [SUB_DEVICE_ADDED, 'r'],
    ])
    // The remote takes one of the two places, so the panel isn't full yet. The check that includes
    // what is being added says that it is.
    expect([panel!.subDevices, protocol.isSubDeviceExceed!(), protocol.isSubDeviceExceedWithAdd!()]).toEqual([
      [learned],
      false,
      true,
    ])
  })

  it('a siren in a scene ends by itself, unless the same action arms the panel', () => {
    const [device] = aHome(templates, { uiid: 195 }).things
    const { securityType: Security, buzzerAlarm: Siren } = panelScenes.taskOperations!
    const always = { fileName: 'ring/alarm1.mp3', volume: 60, duration: 65535 }
    // The first action arms the panel, as its value is 2, and the second sounds the siren.
    // `operations` stands for the single scene action in which both are chosen.
    const [security, siren] = [
      new Security!({ key: 'securityType', value: 2, device: device! }),
      new Siren!({ key: 'buzzerAlarm', value: always, device: device! }),
    ]
    const operations = [security, siren]
    // Renders the siren's picker anew each time and removes it again, so that the answer reflects
    // the current actions and not an earlier rendering.
    const offersAlways = () => {
      const { container, unmount } = render(siren.renderTaskPicker(vi.fn(), device, {} as never))
      const isOffered = container.textContent.includes('Until you disarm')
      unmount()
      return isOffered
    }
    // When the picker opens, the siren looks at the other actions. As the panel gets armed, the
    // long duration stays, and "Until you disarm" is offered.
    siren.begin!(operations, 'funcsForSceneTask')
    expect([siren.value, offersAlways()]).toEqual([always, true])
    // The value is set before the siren is told, because the siren judges by the actions that it
    // gets. With 0 instead of 2 the panel is no longer armed, so the duration falls to 10, and the
    // endless choice disappears.
    security.value = 0
    siren.onChangeOperation('securityType', 0, false, operations)
    expect([siren.value, offersAlways()]).toEqual([{ ...always, duration: 10 }, false])
  })

  it('an action leaves out what the user hasn’t chosen: an empty mode would disarm the panel', () => {
    const [device] = aHome(templates, { uiid: 195 }).things
    // Offers the same stored action to all kinds of actions. Just the one for `openLED` may
    // recognize it; the false value has to count as a choice and not as missing.
    const operations = Object.entries(panelScenes.taskOperations!).flatMap(([key, Operation]) =>
      (Operation as any).createWithObject({ openLED: false }, device, key),
    )
    expect(operations.map((one) => [one.getServerParams(), one.getDesc()])).toEqual([
      [{ openLED: false }, 'Screen: Asleep'],
    ])
    // Actions without a value must contribute nothing. Merging all of them shows it at once, as a
    // single stray key would make the result differ from an empty object.
    const all = Object.entries(panelScenes.taskOperations!).map(([key, Operation]) => new Operation({ key, device }))
    expect(Object.assign({}, ...all.map((one) => one.getServerParams()))).toEqual({})
  })
})

/** A switch panel with a thermostat, in a home with a second one. */
const aPanel = (params: Params = {}, more: Params = {}) => {
  // The second device is of the same type, but the tests use it as "device 1" in other roles: as
  // the heater that the thermostat switches, or as an external sensor.
  const { things, sent } = aHome(
    templates,
    { uiid: 133, params: { temperature: 22.4, tempCorrection: 1, ...params }, ...more },
    { uiid: 133 },
  )
  return { panel: things[0]!, sent, protocol: stateOf(things[0]!, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL)! }
}

describe('the switch panel', () => {
  // The correction of 1 is added in the unit shown. In °C, 22.4 + 1 = 23.4 gives 23; in °F, 22.4
  // °C is 72.32, and with 1 added 73.32 gives 73. With an external source the correction isn't
  // applied, so 22.4 gives 22. Text that isn't a number is shown as '--' in both units.
  it.each([
    [{}, 23],
    [{ tempUnit: 1 }, 73],
    [{ tempsource: 1 }, 22],
    [{ temperature: 'unavailable' }, '--'],
    [{ temperature: 'blank', tempUnit: 1 }, '--'],
  ])('reads %o as %s degrees', (params, shown) => expect(aPanel(params).protocol.temp).toBe(shown))

  // A step is one whole degree of the unit shown, stored in °C. In °F, 16.67 °C is 62, one less is
  // 61, which is 16.11 °C; 31 °C rounds to 88, one more is 89, which is 31.67 °C. A result of -1
  // means that the limit is reached: 16 and 31 in °C, and 61 at the lower end in °F. A target
  // stored as text works as well.
  it.each([
    [0, 17, 'sub', 16],
    [0, 16, 'sub', -1],
    [0, 31, 'add', -1],
    [1, 16.67, 'sub', 16.11],
    [1, 16.11, 'sub', -1],
    [1, 31, 'add', 31.67],
    [0, '21', 'add', 22],
  ] as const)('unit %i, %f degrees, %s: %f', (tempUnit, ATCExpect0, direction, next) => {
    const { protocol } = aPanel({ tempUnit, ATCExpect0 })
    expect(protocol.protocolSetTemp(direction)).toEqual(next === -1 ? -1 : { ATCMode: 0, ATCExpect0: next })
  })

  it('the firmware version decides which devices it can show; for newer versions the cloud lists them', async () => {
    // The cloud may list types as objects or as plain numbers; both end up as numbers. Neither 1
    // nor 7 is among the types that `has` looks for, so the results up to 1.2.3 can't come from
    // this answer.
    const ask = vi
      .spyOn(ThingHttp, 'getSupportUiids')
      .mockResolvedValue({ error: 0, data: { uiids: [{ uiid: 1 }, 7] } })
    // Reduces the supported types to four that tell the firmware versions apart. A missing version
    // counts like an old one, which gives 137 alone.
    const has = async (version: string) => {
      const uiids = await supportBindMiravo(BIND_TYPE.BIND_WIDGET, version)
      return [137, 151, 147, 44].filter((uiid) => uiids.includes(uiid))
    }
    expect([await has(''), await has('0.9.0'), await has('1.0.5'), await has('1.2.3')]).toEqual([
      [137],
      [137],
      [137, 151],
      [137, 151, 147, 44],
    ])
    expect(await supportBindMiravo(BIND_TYPE.BIND_THERMOSTAT, '1.3.0')).toEqual([1, 7])
    // If the cloud can't be asked, a newer version falls back to the types known for the older
    // ones, so the user can still choose devices.
    ask.mockRejectedValue(new Error('gone'))
    expect(await has('1.3.0')).toEqual([137, 151, 147, 44])
  })

  it('new widgets take the empty places; entries that can’t be read stay', () => {
    // 'idle' marks an empty place. The clock represents a widget of a kind that the app doesn't
    // know.
    const [idle, odd, lamp] = [{ ctype: 'idle' }, { ctype: 'clock', face: 2 }, { ctype: 'device', id: 'lamp' }]
    const heater = { ctype: 'device', id: 'heater' } as const
    // The arguments are the current widgets, those to add and those to remove. The heater takes
    // the first empty place, and the lamp isn't added again, since it is there already.
    expect(arrangeWidgets([lamp, odd, idle, idle], [heater, lamp as never], [])).toEqual([lamp, odd, heater, idle])
    expect(arrangeWidgets([lamp, odd, heater], [], [heater])).toEqual([lamp, odd, idle])
    // An unreadable null counts as an empty place: the heater goes there, and the removed lamp
    // leaves an empty place behind.
    expect(arrangeWidgets([null as never, lamp], [heater], [lamp as never])).toEqual([heater, idle])
    // The index decides between two equal widgets. The removed one becomes idle in place but keeps
    // its other field, `face`.
    expect(removeWidget([odd, odd, lamp], 1, odd)).toEqual([odd, { ...idle, face: 2 }, lamp])
    // If the widget is no longer at the given index, it is looked up: the lamp is removed from
    // place 2 although 0 was given. If it is gone altogether, the list stays as it is.
    expect([removeWidget([odd, idle, lamp], 0, lamp), removeWidget([odd, idle], 0, lamp)]).toEqual([
      [odd, idle, idle],
      [odd, idle],
    ])
  })
})

it('a heater goes off with its thermostat', async () => {
  vi.spyOn(cloudTimers, 'getCloudTimerList').mockResolvedValue({ error: 500 })
  const { panel, sent } = aPanel({ ATCEnable: 1, HMI_ATCDevice: { id: 'device 1', outlet: 1 } })
  // The heater has to be on, so that turning it off is a change that is worth a command.
  ThingsStore.findDeviceEntityById('device 1')!.updateParams({ switches: [{ outlet: 1, switch: 'on' }] })
  openPage(ThermostatPage, panel)
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'On/off' })))
  // Both commands are expected in this order: first the thermostat stops, then the heater's outlet
  // goes off. In the other order, a running thermostat could turn the heater on again.
  await vi.waitFor(() => expect(sent).toEqual([{ ATCEnable: 0 }, { switches: [{ outlet: 1, switch: 'off' }] }]))
})

it('a heater that a panel has just turned on goes off, too, if the user presses twice', async () => {
  vi.spyOn(cloudTimers, 'getCloudTimerList').mockResolvedValue({ error: 500 })
  const { panel, sent } = aPanel({ ATCEnable: 0, HMI_ATCDevice: { id: 'device 1', outlet: 1 } })
  const heater = ThingsStore.findDeviceEntityById('device 1')!
  // Holds the open answers, so that the test decides when a command is confirmed. The second press
  // can then happen while the first command is still on its way.
  const answers: (() => void)[] = []
  vi.mocked(OperatorUtils.handle).mockImplementation((thing, params) =>
    enqueue(thing, params, {}, async () => {
      sent.push(params)
      await new Promise<void>((done) => answers.push(done))
      return { error: 0 }
    }),
  )
  openPage(ThermostatPage, panel)
  const press = () => act(async () => void fireEvent.click(screen.getByRole('button', { name: 'On/off' })))
  await press()
  // The panel itself has turned the heater on after the first press; the app learns of it only
  // from this report.
  heater.updateParams({ switches: [{ outlet: 1, switch: 'on' }] })
  await press()
  await vi.waitFor(() => expect(answers).toHaveLength(2))
  // `splice(0)` empties the list while it confirms the commands, so `answers` afterwards holds
  // just those of later commands, such as the one for the heater.
  answers.splice(0).forEach((answer) => answer())
  await vi.waitFor(() => expect(sent.at(-1)).toEqual({ switches: [{ outlet: 1, switch: 'off' }] }))
  // Confirms what is still open, so that no command stays in the queue after the test.
  answers.forEach((answer) => answer())
})

it('a panel whose external sensor is offline hides the room’s temperature, and offers its own sensor', async () => {
  vi.spyOn(cloudTimers, 'getCloudTimerList').mockResolvedValue({ error: 500 })
  const bind = vi.spyOn(ThingHttp, 'setMiravoExtenalDevice').mockClear().mockResolvedValue({ error: 0 })
  const { panel } = aPanel({ ATCEnable: 1, tempsource: 1, sDeviceid: 'device 1' })
  const source = ThingsStore.findDeviceEntityById('device 1')!
  openPage(ThermostatPage, panel)
  // The reading is 22.4, shown without the correction, because it comes from another device. While
  // that device is online there is no notice.
  expect([screen.queryByText(/22 ℃/), screen.queryByText(/No word from/)]).toEqual([expect.anything(), null])
  act(() => runInAction(() => (source.online = false)))
  expect(screen.queryByText(/22 ℃/)).toBeNull()
  // Pressing the notice makes the panel its own source: the cloud gets the panel's own id and
  // `tempsource` 0.
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: /^No word from Device 1/ })))
  expect(bind.mock.lastCall![0]).toMatchObject({ extenalDeviceid: panel.deviceid, tempsource: 0 })
})

// The first target follows the temperature as shown: 22.4 plus the correction of 1 is 23.4, shown
// as 23, and one step warmer is 24.
test.each([
  ['starts at the room’s temperature', 22.4, [{ ATCMode: 0, ATCExpect0: 24 }]],
  ['can’t be changed while the room’s temperature is unknown, too', 'unavailable', []],
])('a target that was never chosen %s', async (_, temperature, expected) => {
  vi.spyOn(cloudTimers, 'getCloudTimerList').mockResolvedValue({ error: 500 })
  const { panel, sent } = aPanel({ ATCEnable: '1', ATCExpect0: null, temperature })
  openPage(ThermostatPage, panel)
  expect(screen.getByText('--')).toBeTruthy()
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Warmer' })))
  // The pause is needed for the second case above all: `sent` is empty at first, so without it the
  // check would pass before a command could be sent.
  await new Promise((done) => setTimeout(done, 600)) // taps wait for the next
  await vi.waitFor(() => expect(sent).toEqual(expected))
})

describe('the periods of a panel', () => {
  // Without an end this entry can't be understood as a period. It has to survive each save
  // unchanged, as another client may have written it.
  const odd = { tid: 'odd', week: [2], from: '08:00' } // until when?
  const kept = { tid: 'a', week: [2, 3], allDay: false, from: '06:30', to: '08:00', temperature: 21, note: 'x' }

  it('are saved in the time zone of the stored list, together with entries that can’t be read', async () => {
    const { panel } = aPanel()
    // The stored list is two hours ahead of the phone, so its times are shown two hours earlier,
    // and new ones are stored two hours later.
    const zone = cloudTimers.getZoneRecord().timeZone + 2
    const saturday = { tid: 'whole', week: [7], allDay: true, temperature: 19 }
    // Days may arrive as text, and the zone below as well. Both are sent back as numbers.
    const texts = { ...kept, week: ['2', '3'] }
    const data = { spanInfo: { timers: [odd, texts, saturday] }, timeZone: `${zone}` as never, dst: 0 }
    vi.spyOn(cloudTimers, 'getCloudTimerList').mockResolvedValue({ error: 0, data })
    const post = vi.spyOn(cloudTimers, 'postCloudTimerList')
    post.mockImplementation(async ({ spanInfo }) => ({ error: 0, data: { spanInfo } }))
    const list = periodsOf(panel, 'ATC')
    expect(list.getKnown()).toBeUndefined()
    await list.refresh!()
    // The stored 06:30 is 04:30 on the phone. The days stay the same, since midnight isn't
    // crossed.
    expect(list.getKnown()![1]).toMatchObject({ id: 'a', from: '04:30', week: [2, 3] })
    // A whole Saturday in the list's zone begins at 22:00 on Friday here, so it is shown as day 6,
    // from 22:00 to 22:00, and no longer as a whole day.
    expect(list.getKnown()![2]).toMatchObject({ week: [6], allDay: false, from: '22:00', to: '22:00' })
    await list.change((fresh) => [...fresh, { ...createPeriod(20), id: 'b', from: '23:00', to: '01:00', week: [7] }])
    // 23:00 on Saturday is 01:00 on Sunday in the list's zone, so the day changes from 7 to 1. The
    // other entries are sent as they were stored, not converted back and forth.
    const added = { tid: 'b', allDay: false, from: '01:00', to: '03:00', week: [1], temperature: 20 }
    expect(post.mock.lastCall![0]).toMatchObject({
      feature: 'ATC',
      type: 'week',
      timeZone: zone,
      spanInfo: { timers: [odd, kept, expect.objectContaining(saturday), added] },
    })
    expect(list.getKnown()).toMatchObject([
      odd,
      { from: '04:30' },
      { id: 'whole' },
      { id: 'b', from: '23:00', week: [7] },
    ])
  })

  it('a whole-day period stays on its day in a list with another time zone', async () => {
    const { panel } = aPanel()
    // Now the list is two hours behind the phone. A whole Saturday is stored from 22:00 on Friday
    // and has to be recognized as a whole Saturday when it is read back.
    const timeZone = cloudTimers.getZoneRecord().timeZone - 2
    const data = { spanInfo: { timers: [kept] }, timeZone, dst: 0 }
    vi.spyOn(cloudTimers, 'getCloudTimerList').mockResolvedValue({ error: 0, data })
    const post = vi.spyOn(cloudTimers, 'postCloudTimerList')
    post.mockImplementation(async ({ spanInfo }) => ({ error: 0, data: { spanInfo } }))
    const list = periodsOf(panel, 'ATC')
    await list.change((fresh) => [...fresh, { ...createPeriod(20), id: 'b', allDay: true, week: [7] }])
    expect(post.mock.lastCall![0]['spanInfo'].timers[1]).toMatchObject({ week: [6], from: '22:00', allDay: false })
    expect(list.getKnown()![1]).toMatchObject({ week: [7], allDay: true })
  })

  it('are asked for once more if an answer lacks them; then a page shows none, and a change fails if there were some', async () => {
    const { panel } = aPanel()
    // An answer without an error that lacks the list: it may mean that there are no periods, or
    // that the answer is incomplete.
    const half = { error: 0, data: {} }
    const ask = vi.spyOn(cloudTimers, 'getCloudTimerList').mockResolvedValue(half)
    const post = vi.spyOn(cloudTimers, 'postCloudTimerList').mockClear()
    const list = periodsOf(panel, 'ATC')
    await list.refresh!()
    expect(list.getKnown()).toEqual([])
    // The first answer lacks the list, the second has it, so a single refresh that ends with one
    // period has asked twice.
    ask.mockResolvedValueOnce(half).mockResolvedValueOnce({ error: 0, data: { spanInfo: { timers: [kept] } } })
    await list.refresh!()
    expect(list.getKnown()).toHaveLength(1)
    // Both answers lack the list again although one period was known. Saving now could wipe the
    // stored periods, so the change fails without a post.
    expect([await list.change((fresh) => [...fresh, createPeriod(20)]), post.mock.calls]).toEqual([false, []])
    await list.refresh!()
    expect(list.getKnown()).toEqual([])
  })

  it('are gone once the last one is deleted, even if the answer is lost', async () => {
    const { panel } = aPanel()
    const ask = vi.spyOn(cloudTimers, 'getCloudTimerList')
    ask.mockResolvedValue({ error: 0, data: { spanInfo: { timers: [kept] } } })
    const list = periodsOf(panel, 'ATC')
    await list.refresh!()
    vi.spyOn(cloudTimers, 'postCloudTimerList').mockImplementation(async () => {
      // The deletion succeeds in the cloud, but its answer is lost. The change counts as done
      // because the list, read again, no longer has any periods.
      ask.mockResolvedValue({ error: 0, data: {} }) // the cloud leaves out an empty list
      throw new TypeError('Failed to fetch')
    })
    expect([await list.change(() => []), list.getKnown()]).toEqual([true, []])
  })

  it('aren’t saved while the stored ones can’t be read', async () => {
    const { panel } = aPanel()
    vi.spyOn(cloudTimers, 'getCloudTimerList').mockResolvedValue({ error: 500 })
    const post = vi.spyOn(cloudTimers, 'postCloudTimerList').mockClear()
    const list = periodsOf(panel, 'ATC')
    await expect(list.refresh!()).rejects.toMatchObject({ error: 500 })
    // Without the stored periods, a save would replace them with the new one alone. Nothing is
    // posted, and the user gets one message.
    expect([await list.change((fresh) => [...fresh, createPeriod(20)]), post.mock.calls, toasts.length]).toEqual([
      false,
      [],
      1,
    ])
  })

  it('have no temperature if another client has stored -1', () => {
    // 0 has to stay a valid temperature, so the check can't simply be for falsy values. Text is
    // converted to a number.
    const stored = [-1, null, '21', 0] as number[]
    expect(stored.map((temperature) => getTarget({ ...createPeriod(), temperature }))).toEqual([
      undefined,
      undefined,
      21,
      0,
    ])
  })

  /** A period between two times on these days of the week; 1 is Sunday. */
  const span = (week: number[], from: string, to: string, allDay = false): Period => ({
    id: from,
    week,
    from,
    to,
    allDay,
  })
  // Equal times mean 24 hours, so Monday from 08:00 to 08:00 covers 09:00. Saturday from 22:00 to
  // 06:00 runs past the end of the week into Sunday, day 1. Periods that merely touch at 08:00
  // don't overlap.
  test.each([
    ['for the same hours', span([2], '08:00', '08:00'), span([2], '09:00', '10:00'), true],
    ['after midnight', span([7], '22:00', '06:00'), span([1], '05:00', '07:00'), true],
    ['on a whole day', span([3], '', '', true), span([2], '20:00', '01:00'), true],
    ['one after the other', span([2], '06:00', '08:00'), span([2], '08:00', '10:00'), false],
    ['on different days', span([2], '06:00', '08:00'), span([3], '06:00', '08:00'), false],
  ])('finds whether two periods overlap: %s', (_, one, other, isBoth) => {
    // Checked both ways, as the answer must not depend on which of the two is being edited. The
    // result is the other period itself.
    expect([findOverlap(one, [other]), findOverlap(other, [one])]).toEqual(
      isBoth ? [other, one] : [undefined, undefined],
    )
  })

  // A period that starts right now isn't the next one: at 06:30 the next is 18:00, 690 minutes
  // later. At 19:00 nothing is left on Monday, and Tuesday at 06:30 is 5 hours and 6.5 hours away,
  // 690 minutes again.
  test.each([
    ['06:00', 'a', 30],
    ['06:30', 'b', 690],
    ['19:00', 'a', 690],
  ])('on a Monday at %s, the next period is %s, in %i minutes', (time, id, minutes) => {
    const evening = { id: 'b', week: [2], allDay: false, from: '18:00', to: '22:00' }
    const periods = [{ id: 'a', ...kept } as Period, evening]
    const next = findNext(periods, new Date(`2026-12-21T${time}:00`))
    expect([next!.period.id, next!.minutes]).toEqual([id, minutes])
  })
})

describe('the source of a panel’s readings', () => {
  /** Lets the panel show the readings of another device. */
  const useOtherSensor = (thing: Thing) => bindSource(thing, { tempsource: sources.device, deviceid: 'device 1' })

  it('is sent to the cloud unless the panel or the source is offline', async () => {
    const { panel } = aPanel()
    const bind = vi.spyOn(ThingHttp, 'setMiravoExtenalDevice').mockClear().mockResolvedValue({ error: 0 })
    expect(await useOtherSensor(panel)).toBe(true)
    expect(bind).toHaveBeenCalledWith({ deviceid: hubId, extenalDeviceid: 'device 1', tempsource: 1 })
    // With the panel offline, the number of calls stays at 1, so the cloud isn't asked, and the
    // user is told once.
    panel.online = false
    expect([await useOtherSensor(panel), bind.mock.calls.length, toasts.length]).toEqual([false, 1, 1])
  })
  it('becomes the panel’s own sensor with the next "Save", if the other one has left the home', async () => {
    const { panel } = aPanel({ tempsource: 1, sDeviceid: 'gone' })
    // The home has to be known completely: until then, a source that can't be found might merely
    // not have loaded yet.
    runInAction(() => (ThingsStore.isKnownWhole = true))
    const bind = vi.spyOn(ThingHttp, 'setMiravoExtenalDevice').mockClear().mockResolvedValue({ error: 0 })
    const setOptions = vi.fn()
    const navigation = { setOptions, goBack: vi.fn(), pop: vi.fn(), isFocused: () => true }
    render(
      <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
        <TempHumidySourceScreen navigation={navigation as never} route={{ params: { thing: panel } } as never} />
      </SafeAreaInsetsContext>,
    )
    // No navigator draws the header here, so the test takes the button from the last options that
    // the screen has set and renders it by itself.
    const { getByText } = render(setOptions.mock.lastCall![0].headerRight())
    await act(async () => void fireEvent.click(getByText('Save')))
    await vi.waitFor(() => expect(bind).toHaveBeenCalledOnce())
    expect(bind.mock.lastCall![0]).toMatchObject({ extenalDeviceid: panel.deviceid, tempsource: 0 })
  })
  it('is used even if it refuses the command to report more often', async () => {
    const { panel, sent } = aPanel()
    vi.spyOn(ThingHttp, 'setMiravoExtenalDevice').mockResolvedValue({ error: 0 })
    const source = ThingsStore.findDeviceEntityById('device 1')!
    // Gives the source a command that makes it report more often. Its refusal below costs a toast,
    // but the binding still counts as successful; `sent` stays empty because the refusing answer
    // replaces the recording.
    Object.assign(source.protocol, { getLowFrequencyReport: () => ({ often: 1 }) })
    vi.mocked(OperatorUtils.handle).mockResolvedValueOnce({ error: 503 })
    expect([await useOtherSensor(panel), sent, toasts.length]).toEqual([true, [], 1])
  })
})

it('a scene panel has six buttons from the beginning; one is changed at a time', () => {
  const protocol = stateOf(aHome(templates, { uiid: 172 }).things[0], SCENE_PANEL_PROTOCOL)!
  // `index` counts from 1, so this is the last button, at place 5 of the list.
  const button = { index: 6, title: 'Garage', icon: 9, sceneNum: 9 }
  // Returns the whole list to be sent, with one button replaced. The panel's own state doesn't
  // change: its last button is still called "Right button".
  const { HMI_resources: next } = protocol.setHMIResources(button)
  expect([next.length, next[5], next[0], (protocol.HMI_resources[5] as typeof button).title, protocol.geo]).toEqual([
    6,
    button,
    protocol.HMI_resources[0],
    'Right button',
    '23.124,113.248',
  ])
})
