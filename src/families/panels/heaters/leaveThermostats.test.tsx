import { runInAction } from 'mobx'
import { expect, it, vi } from 'vitest'
import { aHome } from '../../../things/kits/aHome'
import { ThingsStore } from '../../../things/model/ThingsStore'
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
