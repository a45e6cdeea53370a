/*
 * Checks the power-on and inching pages by what they send. Most tests build a home from made-up
 * device types, render a page with a thing from it, press rows by their accessible names and save
 * through the header. `sent` then holds the params that went out. Others call the helpers or a
 * `Draft` directly, chiefly to show that edits are merged with reports that arrive before saving.
 * The navigation mock and the last header are shared by all tests, so a page must be open before
 * `save` is called.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { observable, runInAction } from 'mobx'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, beforeEach, expect, it, test, vi } from 'vitest'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import type { ScreenNavigation } from '../../../core/module'
import radioLights from '../../../families/lights/radio/types'
import zigbeeLights from '../../../families/lights/zigbee/types'
import { Draft } from '../../../things/changes/Draft'
import { knowRoutes, openPage } from '../../../things/detail/openPage'
import { TRIGGER_MODE_SWITCH_PROTOCOL } from '../../../things/kits/advertising/TRIGGER_MODE_SWITCH_PROTOCOL'
import { aHome, type Item } from '../../../things/kits/aHome'
import { MULTIPLE_CHANNEL_PROTOCOL } from '../../../things/kits/channelSwitch/MULTIPLE_CHANNEL_PROTOCOL'
import { SINGLE_CHANNEL_PROTOCOL } from '../../../things/kits/channelSwitch/SINGLE_CHANNEL_PROTOCOL'
import { deviceType } from '../../../things/kits/deviceType'
import { oneChannelItems } from '../../../things/kits/lists'
import type { Thing } from '../../../things/model/Thing'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'
import { editChannel } from '../../../things/settings/channelEntries'
import { powerOnListOf } from '../../../things/settings/powerOnList'
import { UnknownPicture } from '../../../things/templates/pictures'
import type { Params, SettingTemplate } from '../../../things/templates/template'
import { LeaveEditConfirm } from '../../../ui/dialogs/LeaveEditConfirm'
import { pressBackKey } from '../../../ui/overlays/backKey'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import MultiInchingScreen from '../inching/MultiInchingScreen'
import { inchingRows } from '../inching/rows'
import SingleInchingScreen from '../inching/SingleInchingScreen'
import MultipleDevicePowerOnSelectScreen from './MultipleDevicePowerOnSelectScreen'
import { getLightChanges } from './ownLight'
import { getChoices, powerOnOf, readPowerOn, toPowerOnParams } from './powerOn'
import SingleBluetoothPowerOnScreen from './SingleBluetoothPowerOnScreen'
import SingleDevicePowerOnScreen from './SingleDevicePowerOnScreen'

/**
 * Builds a minimal device type, so a test varies only the protocol, the number of channels and the
 * settings that matter to it.
 */
const aType = (uiid: number, protocol: any, size = 1, settings: Partial<SettingTemplate> = {}) =>
  deviceType({
    uiid,
    features: ['PULSE'],
    name: 'test',
    page: 'Uiid_Unsupport_DetailScreen',
    protocol,
    icon: UnknownPicture,
    list: oneChannelItems,
    device: { size },
    settings,
  })
/** A device that never reports: only the last command is known. */
class Listener extends PROTOCOL {
  /**
   * Observable, so that a page showing it can follow when `keepPowerOn` stores a new choice.
   */
  @observable accessor startup = 'off'
  getPowerOnParams(startup: string): Params {
    return { frame: startup }
  }
  keepPowerOn(startup: string): void {
    runInAction(() => (this.startup = startup))
  }
}
/**
 * 92_005 speaks in channel lists though it has one channel; 92_004 differs from 92_001 by settings
 * alone.
 */
const types = [
  aType(92_006, Listener),
  aType(92_001, SINGLE_CHANNEL_PROTOCOL),
  aType(92_002, MULTIPLE_CHANNEL_PROTOCOL, 4),
  aType(92_003, TRIGGER_MODE_SWITCH_PROTOCOL),
  aType(92_004, SINGLE_CHANNEL_PROTOCOL, 1, { startUpSupportReverse: true, powerOnOffOtherOperators: () => null }),
  aType(92_005, MULTIPLE_CHANNEL_PROTOCOL, 1, { inchingScreen: 'SingleInchingScreen' }),
]

/**
 * The options that a page set last, among them the "Save" button, which isn't part of the page's
 * own tree.
 */
let header: any
/**
 * A page counts as focused throughout, and `goBack` only records the call, so the page stays
 * mounted after a save.
 */
const navigation = {
  setOptions: (options: any) => void (header = options),
  isFocused: () => true,
  push: vi.fn(),
  goBack: vi.fn(),
} as unknown as ScreenNavigation
// Clears the calls of the shared navigation mock; otherwise `goBack` counts would carry over
// between tests.
beforeEach(() => void vi.clearAllMocks())
// Puts back what tests spy on, such as the leave dialog and the toast.
afterEach(() => void vi.restoreAllMocks())

const openScreen = (Screen: any, item: Item, params: Params = {}) => {
  const { things, sent } = aHome(types, item)
  const thing = things[0]!
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <Screen navigation={navigation} route={{ key: '', name: '', params: { thing, ...params } }} />
    </SafeAreaInsetsContext>,
  )
  return { thing, sent }
}
/**
 * Renders the header's button apart from the page and removes it afterwards, so that a second save
 * finds just one "Save".
 */
const save = async () => {
  const { unmount } = render(header.headerRight())
  await press('Save', 'button')
  unmount()
}
/**
 * The async `act` lets promises and state updates that the click starts settle before the test
 * goes on.
 */
const press = (name: string, role = 'radio') => act(async () => void fireEvent.click(screen.getByRole(role, { name })))

test('what can be chosen depends on type and opener', () => {
  const { things } = aHome(types, { uiid: 92_001 }, { uiid: 92_004 })
  const [plain, rich] = things as [Thing, Thing]
  expect(getChoices(plain, {}, 'off')).toEqual(['on', 'off'])
  // "stay" appears without any flag because it is the device's present state.
  expect(getChoices(plain, {}, 'stay')).toEqual(['on', 'off', 'stay'])
  // Needs both sides: these flags of the opener and the richer settings of type 92_004.
  const all = { supportStyle: true, isSupportStartUpWithFlip: true }
  expect(getChoices(rich, all, 'off')).toEqual(['on', 'off', 'stay', 'flip', 'toggle', 'diy'])
})

test('without a report there is no delay, and each type gets its own params', () => {
  // `own` stands for a field the page doesn't know, which must survive being written back.
  const configure = [{ outlet: 0, startup: 'stay', own: 1 }]
  const { things } = aHome(
    types,
    { uiid: 92_001 },
    { uiid: 92_005, params: { configure } },
    { uiid: 92_003 },
    { uiid: 92_005 },
  )
  const [plain, list, withDelay, silentList] = things as [Thing, Thing, Thing, Thing]
  // Nothing reported gives an undefined startup, not a guessed one, and a delay of 500 ms that is
  // off.
  expect(readPowerOn(plain)).toEqual({ startup: undefined, width: 500, enableDelay: 0 })
  expect(readPowerOn(list).startup).toBe('stay')
  const on = { startup: 'on', width: 1500, enableDelay: 1 }
  // The delay in `on` is dropped, as the fourth argument isn't given.
  expect(toPowerOnParams(plain, on, {})).toEqual({ startup: 'on' })
  // The list form changes `startup` in the reported record and keeps `own`.
  expect(toPowerOnParams(list, on, {})).toEqual({ configure: [{ outlet: 0, startup: 'on', own: 1 }] })
  // With no reported list to start from, a record for outlet 0 is created.
  expect(toPowerOnParams(silentList, on, {})['configure'][0]).toEqual({ outlet: 0, startup: 'on' })
  // For "diy" the light's params go out beside the startup.
  expect(toPowerOnParams(plain, { ...on, startup: 'diy' }, { startupDiy: 1 })).toEqual({
    startup: 'diy',
    startupDiy: 1,
  })
  // With the fourth argument the delay is written too, and reading it back must give the same
  // three values.
  withDelay.updateParams(toPowerOnParams(withDelay, on, {}, true))
  expect(readPowerOn(withDelay)).toEqual(on)
})

it('“Save” sends the choice; the page stays open when the device refuses', async () => {
  const { sent } = openScreen(SingleDevicePowerOnScreen, { uiid: 92_001, params: { startup: 'off' } })
  await press('On')
  // A pick alone sends nothing; it waits in the draft.
  expect(sent).toEqual([])
  // Applies to the next call only, so the first save is refused and the second goes through as
  // usual.
  vi.mocked(OperatorUtils.handle).mockResolvedValueOnce({ error: 4711 })
  await save()
  expect(navigation.goBack).not.toHaveBeenCalled()
  // The user's choice is still picked after the refusal, ready to be sent again.
  expect(screen.getByRole('radio', { name: 'On' }).getAttribute('aria-checked')).toBe('true')
  await save()
  // One entry after two saves: the refused one was answered by the mock above and never recorded.
  expect(sent).toEqual([{ startup: 'on' }])
  expect(vi.mocked(OperatorUtils.handle).mock.lastCall?.slice(2)).toEqual([
    '/zeroconf/startup',
    true,
    null,
    { withoutBroad: true },
  ])
  expect(navigation.goBack).toHaveBeenCalledTimes(1)
})

it('“Off” can also be chosen for a device that has never reported its state', async () => {
  const { sent } = openScreen(SingleDevicePowerOnScreen, { uiid: 92_001 })
  // Picking counts as an edit even for a state the page might already show by default, since the
  // device has reported none.
  await press('Off')
  await save()
  expect(sent).toEqual([{ startup: 'off' }])
})

it('one channel is changed; the others are written back as reported last', async () => {
  // `own` differs for each channel, so a record that is mixed up or rebuilt would be noticed.
  const each = (width: number) => [0, 1, 2, 3].map((outlet) => ({ outlet, pulse: 'off', width, own: outlet }))
  const { thing, sent } = openScreen(MultiInchingScreen, { uiid: 92_002, params: { pulses: each(1000) } })
  await press('Channel 2', 'switch')
  // The device reports new widths while the edit is still unsaved.
  act(() => thing.updateParams({ pulses: each(2000) }))
  await save()
  // Expected are the later widths of 2000 for all, with only outlet 1, shown as "Channel 2",
  // switched on.
  const next = each(2000).map((pulse) => (pulse.outlet === 1 ? { ...pulse, pulse: 'on' } : pulse))
  expect(sent).toEqual([{ pulses: next }])
})

it('the page shows the state of every channel', () => {
  const configure = [0, 1, 2, 3].map((outlet) => ({ outlet, startup: outlet === 2 ? 'on' : 'off' }))
  openScreen(MultipleDevicePowerOnSelectScreen, { uiid: 92_002, params: { configure } })
  // Outlets count from 0 and names from 1, so outlet 2 being on shows at "Channel 3".
  expect(document.body.textContent).toContain('Channel 1OffChannel 2OffChannel 3OnChannel 4Off')
})

it('the state of a channel is “Unknown” until the device reports it', async () => {
  const { things, sent } = aHome(types, { uiid: 92_002 })
  const draft = new Draft(powerOnListOf(things[0]!))
  editChannel(draft, 1, { startup: 'off' })
  // Only the edited channel is sent; the three that were neither reported nor touched aren't made
  // up.
  expect([await draft.save(), sent]).toEqual([true, [{ configure: [{ outlet: 1, startup: 'off' }] }]])
  // A new home in which just outlet 2 has reported, so the other three must read "Unknown".
  openScreen(MultipleDevicePowerOnSelectScreen, { uiid: 92_002, params: { configure: [{ outlet: 2, startup: 'on' }] } })
  expect(document.body.textContent).toContain('Channel 1UnknownChannel 2UnknownChannel 3OnChannel 4Unknown')
})

it('changes of brightness and of colour by two phones are merged', async () => {
  const white = { switch: 'on', ltype: 'normal', colorMode: 'cct', normal: { br: 40, ct: 20 } }
  const params = { startup: 'diy', startupDiy: white }
  const { things, sent } = aHome(zigbeeLights, { uiid: 7009, params })
  const lamp = things[0]!
  const draft = new Draft(powerOnOf(lamp))
  // Colour and warmth are the same on both sides, so the edit consists of brightness 90 alone.
  draft.edit(getLightChanges(params, { startupDiy: { ...white, normal: { br: 90, ct: 20 } } }))
  // The other phone's change: the lamp turns red while the draft still waits.
  const red = { switch: 'on', ltype: 'normal', colorMode: 'rgb', normal: { br: 40, hue: 0, saturation: 100 } }
  lamp.updateParams({ startupDiy: red })
  await draft.save()
  // The red light stays and takes over brightness 90. There is no `ct`, because neither the red
  // light nor the edit has one.
  expect(sent).toEqual([{ startup: 'diy', startupDiy: { ...red, normal: { ...red.normal, br: 90 } } }])
  // A scene has no `normal` part, so all of it counts as the `shine` and it carries no separate
  // brightness.
  const party = { switch: 'on', ltype: 'partyRGB', partyRGB: { speed: 3 } }
  draft.edit(getLightChanges(sent[0]!, { startupDiy: party }))
  // A white light reported in between must not leak its brightness or warmth into the scene.
  lamp.updateParams({ startupDiy: white })
  await draft.save()
  expect(sent[1]).toEqual({ startup: 'diy', startupDiy: party })
})

it('turning on a delay also sends its length', async () => {
  // No delay fields here: the page has to supply them.
  const configure = [0, 1, 2, 3].map((outlet) => ({ outlet, startup: 'on' }))
  const item = { uiid: 92_002, params: { configure } }
  const { sent } = openScreen(MultipleDevicePowerOnSelectScreen, item, { isSupportStartUpWithDelay: true })
  // While all delays are off each channel has one switch, so index 2 is the third channel.
  await act(async () => void fireEvent.click(screen.getAllByRole('switch')[2]!))
  await save()
  // The switch changes only `enableDelay`; the 500 ms that the page showed goes along with it.
  expect(sent).toEqual([{ configure: configure.with(2, { ...configure[2]!, enableDelay: 1, width: 500 } as never) }])
})

it('inching of one channel uses the params of its type; only some types let the user choose the state', async () => {
  const { sent } = openScreen(SingleInchingScreen, { uiid: 92_001, params: { pulse: 'off', pulseWidth: 1500 } })
  await press('Auto-off timer', 'switch')
  // This type doesn't let the user choose the state, so the row for it is absent.
  expect(screen.queryByText('Switch to')).toBeNull()
  // 1500 ms is written in seconds.
  expect(screen.getByText('1.5 s')).toBeTruthy()
  await save()
  // A one-channel type sends flat `pulse` and `pulseWidth`, not a `pulses` list.
  expect(sent).toEqual([{ pulse: 'on', pulseWidth: 1500 }])
})

it('for a lamp that never reports, a choice is remembered only once it was sent', async () => {
  const { thing, sent } = openScreen(SingleBluetoothPowerOnScreen, { uiid: 92_006 })
  await press('On')
  vi.mocked(OperatorUtils.handle).mockResolvedValueOnce({ error: -3 })
  await save()
  // After the failure the old choice is still the remembered one, although the page goes on
  // showing the new pick.
  expect([thing.protocol.startup, sent]).toEqual(['off', []])
  expect(screen.getByRole('radio', { name: 'On' }).getAttribute('aria-checked')).toBe('true')
  await save()
  expect([thing.protocol.startup, sent]).toEqual(['on', [{ frame: 'on' }]])
  await save() // the lamp may have missed it
  // Saving again sends again, even though nothing differs from the remembered choice.
  expect(sent).toHaveLength(2)
})

it('a lamp’s own light that the user has changed back leaves nothing to save', async () => {
  const lamp = aHome(radioLights, { uiid: 184 }).things[0]!
  const dim = { powerOnBright: 20, powerOnColorTemp: -1, powerOnColorRGB: -1 }
  // Stores a known choice without sending anything, as the state the page starts from.
  lamp.protocol.keepPowerOn!('diy', dim)
  // Replaces the dialog, so the test can count how often leaving would ask.
  const ask = vi.spyOn(LeaveEditConfirm, 'show').mockReturnValue(undefined)
  const { navigation: opened } = openPage(SingleBluetoothPowerOnScreen, lamp)
  fireEvent.click(await screen.findByRole('button', { name: 'Settings' }))
  // The second argument of `push` holds the editor's params, among them the callback that returns
  // the light.
  const { saveDIYData } = opened.push.mock.lastCall![1]
  // The counts add up over the loop: brightness 30 asks once, and going back to 20 must not ask
  // again, so it stays at 1.
  for (const [light, questions] of [
    [{ ...dim, powerOnBright: 30 }, 1],
    [dim, 1],
  ] as const) {
    // An `act` of its own, so that the page has rendered the new light before the back key is
    // pressed.
    act(() => saveDIYData(light))
    act(() => void pressBackKey())
    expect(ask).toHaveBeenCalledTimes(questions)
  }
})

it('“Save” asks for a choice as long as nothing was ever chosen for the lamp', async () => {
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue(undefined)
  // The protocol of this type remembers no startup, so the page opens with nothing picked.
  openScreen(SingleBluetoothPowerOnScreen, { uiid: 92_001 })
  await save()
  expect(toast.mock.lastCall).toEqual(['Choose a state first'])
  expect(navigation.goBack).not.toHaveBeenCalled()
})

test('inching needs new enough firmware, and 2.10 is newer than 2.6', () => {
  knowRoutes('MultiInchingScreen')
  // As text "2.10.0" would sort before "2.6.0", so the parts must be compared as numbers.
  const versions = ['2.5.0', '2.6.0', '2.10.0']
  const items = versions.map((fwVersion) => ({
    uiid: 92_005,
    params: { fwVersion },
    extra: { uiid: 92_005, model: 'ZGW-K76-JN' },
  }))
  // 2.6.0 itself is already new enough; only 2.5.0 hides the row.
  expect(aHome(types, ...items).things.map(inchingRows[0]!.when)).toEqual([false, true, true])
})
