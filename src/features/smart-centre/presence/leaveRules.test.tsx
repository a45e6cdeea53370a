/*
 * Runs the presence rules against a mocked cloud: a device leaves them, comes back, or has its
 * channels changed. `serveRules` sets what reads return and hands out the write mock, so a test
 * can compare the whole list that is written, with the rules that must pass through untouched. The
 * tests share the store of known rules, so it is emptied before each one.
 */
import { runInAction } from 'mobx'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import * as cloud from '../core/smartCenterHttp'
import { smartCenterStore } from '../core/smartCenterStore'
import { backUpRules } from './backUpRules'
import { changeRules, leaveRules } from './leaveRules'
import { rulesOfHome } from './rules'

const relay = { deviceid: 'relay', name: 'Relay' } as Thing
const executor = (deviceid: string) => ({ type: 'device', deviceInfo: { deviceid, actions: [] } })
const evenings = { id: 'a', name: 'Evenings', executors: [executor('relay'), executor('lamp')] }
/**
 * A rule of another device, one without executors, and a null. All three must come through a write
 * as they are, because the list is written as a whole.
 */
const others = [{ id: 'b', name: 'Nights', executors: [executor('lamp')] }, { id: 'c' }, null]

beforeEach(() => {
  currentUserStore.apikey = 'alex'
  runInAction(() => {
    homeStore.currentHome = { id: 'here', name: 'Here', familyType: 1 }
    // While no rules are known, a change takes an answer without a list for a home without rules.
    // A rule left here by one test would alter the next.
    smartCenterStore.randomSwitches = undefined
  })
})
afterEach(() => void vi.restoreAllMocks())

/** Lets the cloud answer with these rules. Returns the mock that rules are written with. */
function serveRules(...randomSwitches: unknown[]) {
  const reply = { error: 0, data: { randomSwitches } }
  vi.spyOn(cloud, 'smartCenterPresenceSimulationGet').mockResolvedValue(reply as never)
  return vi.spyOn(cloud, 'smartCenterPresenceSimulationUpdate').mockResolvedValue({ error: 0 })
}

it('removes a device from its rules once the user agrees, and changes nothing else', async () => {
  const write = serveRules(evenings, ...others)
  const ask = vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValueOnce(false).mockResolvedValue(true)
  expect([await leaveRules(relay), write.mock.calls]).toEqual([undefined, []])
  expect(ask.mock.lastCall![0].desc).toBe('These rules will no longer turn it on and off: Evenings')
  const [backup] = await backUpRules(relay)
  const leave = await leaveRules(relay)
  // Agreeing writes nothing yet. The write comes when the returned function is called, so the
  // caller decides at which moment the rules change.
  expect([write.mock.calls.length, await leave?.()]).toEqual([0, true])
  const randomSwitches = [{ ...evenings, executors: [executor('lamp')] }, ...others]
  expect(write.mock.calls).toEqual([[{ familyId: 'here', randomSwitches }]])

  // Spying on a method again gives back the same mock, so `write` also records what `restore`
  // writes.
  serveRules(...randomSwitches) // the relay has refused its new work
  expect([backup!.names, await backup!.restore()]).toEqual([['Evenings'], true])
  // The relay comes back behind the lamp, not in its old first place.
  const back = [{ ...evenings, executors: evenings.executors.toReversed() }, ...others]
  expect(write.mock.lastCall).toEqual([{ familyId: 'here', randomSwitches: back }])
})

it('doesn’t ask about rules of other devices, and stops if the rules can’t be read', async () => {
  serveRules(...others)
  const ask = vi.spyOn(DialogUtil, 'askWarnDialog')
  // With no rule to change, `leaveRules` still returns a function, as undefined would mean that
  // the user refused.
  expect(await (await leaveRules(relay))?.()).toBe(true)
  vi.spyOn(cloud, 'smartCenterPresenceSimulationGet').mockResolvedValue({ error: 500 } as never)
  expect(await leaveRules(relay)).toBeUndefined()
  expect(ask).not.toHaveBeenCalled()
})

it('a change after an incomplete answer deletes no rules; the first rule of a home is written', async () => {
  const write = serveRules()
  vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  const addRule = () => rulesOfHome().change((fresh) => [...fresh, evenings as never])
  const half = { error: 0, data: {} }
  vi.mocked(cloud.smartCenterPresenceSimulationGet).mockResolvedValueOnce(half)
  expect([await addRule(), write.mock.calls]).toEqual([true, [[{ familyId: 'here', randomSwitches: [evenings] }]]])
  // One rule is known now, so an answer without a list can't pass for an empty home. Two are
  // queued, so a second request would get no list either.
  vi.mocked(cloud.smartCenterPresenceSimulationGet).mockResolvedValueOnce(half).mockResolvedValueOnce(half)
  write.mockClear()
  expect([await addRule(), write.mock.calls]).toEqual([false, []])
  expect(smartCenterStore.randomSwitches).toHaveLength(1)
  vi.mocked(cloud.smartCenterPresenceSimulationGet).mockResolvedValueOnce(half).mockResolvedValueOnce(half)
  await rulesOfHome().refresh!() // another phone has deleted the last one
  expect(smartCenterStore.randomSwitches).toEqual([])
  expect([await addRule(), write.mock.calls]).toEqual([true, [[{ familyId: 'here', randomSwitches: [evenings] }]]])
})

it('adapts rules to channels that now exclude each other, and writes nothing if they already fit', async () => {
  const on = (params: object) => ({ ...executor('relay'), deviceInfo: { deviceid: 'relay', actions: [{ params }] } })
  const write = serveRules({ ...evenings, executors: [on({ all: 'on' }), executor('lamp')] }, ...others)
  // `changeRules` compares params by reference: handing back the same object means “no change”,
  // and then nothing is written.
  expect(await changeRules(relay, (params) => params)).toBe(true)
  expect(write).not.toHaveBeenCalled()
  expect(await changeRules(relay, () => ({ one: 'on' }))).toBe(true)
  const randomSwitches = [{ ...evenings, executors: [on({ one: 'on' }), executor('lamp')] }, ...others]
  expect(write.mock.calls).toEqual([[{ familyId: 'here', randomSwitches }]])
})
