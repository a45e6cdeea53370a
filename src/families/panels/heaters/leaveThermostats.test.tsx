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
  const [relay] = aHome(templates, { uiid: 133 }, { uiid: 195, params: { temp_control: [thermostat] } }).things
  const tryToLeave = async () => {
    vi.useFakeTimers()
    const leaving = leaveThermostats(relay!)
    await vi.advanceTimersByTimeAsync(10_000)
    vi.useRealTimers()
    return leaving
  }
  runInAction(() => (ThingsStore.isKnownWhole = false))
  expect([await tryToLeave(), toast.mock.lastCall?.[0]]).toEqual([undefined, 'Some devices haven’t loaded yet'])
  expect(warn).not.toHaveBeenCalled()
  runInAction(() => (ThingsStore.isKnownWhole = true))
  expect(await tryToLeave()).toBeUndefined()
  expect(warn).toHaveBeenCalled()
})

it('a thermostat and its heater move to another home only together', async () => {
  vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue({} as never)
  const task = { HMI_ATCDevice: { id: 'device 1' } }
  const [panel, heater, other] = aHome(templates, { uiid: 133, params: task }, { uiid: 133 }, { uiid: 133 }).things
  const moves = [[panel!], [heater!], [panel!, heater!], [other!]]
  const mayMove = moves.map(async (moving) => Boolean(await leaveThermostats(moving[0]!, moving)))
  expect(await Promise.all(mayMove)).toEqual([false, false, true, true])
})

it('the question before a heater is deleted says that a thermostat controls it', async () => {
  const ask = vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(false)
  const thermostat = { id: 'a', operations: ['device 0'] }
  const { things } = aHome(
    templates,
    { uiid: 133 },
    { uiid: 195, params: { temp_control: [thermostat] } },
    { uiid: 133 },
  )
  for (const thing of [things[0]!, things[2]!]) await askToDeleteThing(thing, {} as never)
  const texts = ask.mock.calls.map(([{ desc }]) => String(desc))
  expect(texts.map((text) => text.includes('A thermostat controls Device 0'))).toEqual([true, false])
})
