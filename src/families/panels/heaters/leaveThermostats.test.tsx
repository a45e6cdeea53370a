/*
 * Checks when a device may leave the thermostats that use it: before it controls a motor, moves to
 * another home or is deleted. `leaveThermostats` gives something truthy if the device may go. The
 * homes number their things from `device 0`, and the params refer to them by these ids.
 */
import { runInAction } from 'mobx'
import { expect, it, vi } from 'vitest'
import { aHome } from '../../../things/kits/aHome'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { askToDeleteThing } from '../../../things/settings/deleteThing'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import templates from '../templates'
import { leaveThermostats } from './leaveThermostats'

it('a relay can’t be set to control a motor while a thermostat that uses it may not have loaded yet', async () => {
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  const warn = vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue({} as never)
  const thermostat = { id: 'a', operations: ['device 0'] }
  // The relay is `device 0`, which the thermostat on the second thing lists among its
  // `operations`.
  const [relay] = aHome(templates, { uiid: 133 }, { uiid: 195, params: { temp_control: [thermostat] } }).things
  const tryToLeave = async () => {
    vi.useFakeTimers()
    const leaving = leaveThermostats(relay!)
    // Lets any wait of up to ten seconds inside `leaveThermostats` pass at once. The call starts
    // under fake timers, or its timers would run in real time.
    await vi.advanceTimersByTimeAsync(10_000)
    vi.useRealTimers()
    return leaving
  }
  runInAction(() => (ThingsStore.isKnownWhole = false))
  expect([await tryToLeave(), toast.mock.lastCall?.[0]]).toEqual([undefined, 'Some devices haven’t loaded yet'])
  expect(warn).not.toHaveBeenCalled()
  runInAction(() => (ThingsStore.isKnownWhole = true))
  // The result is undefined both times; what differs is the message. With all devices known, the
  // warning about the thermostat appears instead of the toast.
  expect(await tryToLeave()).toBeUndefined()
  expect(warn).toHaveBeenCalled()
})

it('a thermostat, its heater and its thermometer move to another home only together', async () => {
  vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue({} as never)
  const params = { HMI_ATCDevice: { id: 'device 1' }, tempsource: 1, sDeviceid: 'device 2' }
  const others = [1, 2, 3].map(() => ({ uiid: 133 }))
  const [panel, heater, thermometer, other] = aHome(templates, { uiid: 133, params }, ...others).things
  // The thermostat consists of things 0, 1 and 2. The first three moves would split it, the fourth
  // takes all of it, and the last thing isn't part of it.
  const moves = [[panel!, heater!], [heater!], [thermometer!], [panel!, heater!, thermometer!], [other!]]
  const mayMove = moves.map(async (moving) => Boolean(await leaveThermostats(moving[0]!, moving)))
  expect(await Promise.all(mayMove)).toEqual([false, false, false, true, true])
})

it('a borrower moves a thermometer without the panel: the thermostat is its owner’s', async () => {
  const params = { HMI_ATCDevice: { id: 'heater' }, tempsource: 1, sDeviceid: 'device 1' }
  const sharedBy = { phoneNumber: '1' }
  // The panel is borrowed as well, so its thermostat doesn't hold the thermometer back, though
  // `sDeviceid` names it.
  const [, thermometer] = aHome(templates, { uiid: 133, params, sharedBy }, { uiid: 133, sharedBy }).things
  expect(await leaveThermostats(thermometer!, [thermometer!])).toBeTruthy()
})

it('the question before a deletion names the panel whose thermostat needs the device, unless that is only given back', async () => {
  const ask = vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(false)
  // `device 3` is the borrowed one. It's listed here like the heater, so only `sharedBy` can
  // explain why its question doesn't name the panel; `device 2` isn't used at all.
  const thermostat = { id: 'a', operations: ['device 0', 'device 3'], trigger: 'device 1' }
  const [heater, thermometer, unused, borrowed] = aHome(
    templates,
    ...[0, 1, 2].map(() => ({ uiid: 133 })),
    { uiid: 133, sharedBy: { phoneNumber: '1' } },
    { uiid: 195, name: 'Study wall', params: { temp_control: [thermostat] } },
  ).things
  // One after the other, so that the questions come in the order of the devices. Each is answered
  // with no.
  for (const thing of [heater, thermometer, unused, borrowed]) await askToDeleteThing(thing!, {} as never)
  const texts = ask.mock.calls.map(([{ desc }]) => String(desc))
  const isNamed = texts.map((text) => text.includes('Used by a thermostat: Study wall'))
  expect(isNamed).toEqual([true, true, false, false])
})
