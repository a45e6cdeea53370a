/*
 * Checks which messages a ZigbeeWindow sends to its hub and when its countdown stops. The command
 * that opens is a mock whose answer each test sets, and the one that closes is a spy on
 * OperatorUtils; both are shared by the tests, so a test that counts closings clears the spy
 * first.
 */
import { observable, runInAction } from 'mobx'
import { expect, test, vi } from 'vitest'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import * as command from '../../../things/command/commandThing'
import { ZigbeeWindow } from './ZigbeeWindow'

vi.mock('../../../things/command/commandThing', () => ({ commandThing: vi.fn() }))
const open = vi.mocked(command.commandThing)
const close = vi.spyOn(OperatorUtils, 'handle').mockResolvedValue({ error: 0 })

test.each([
  ['it was open', true, false],
  ['it has refused, or its answer was lost', false, false],
  ['the page is left while it is being asked', true, true],
])('when the page is left, the hub is told once to stop searching for devices: %s', async (_, isAccepted, isEarly) => {
  close.mockClear()
  open.mockResolvedValue(isAccepted)
  const window = new ZigbeeWindow({ deviceid: '1' } as never)
  const starting = window.start()
  // Closes before the answer to start() has arrived; start() then resolves to false although the
  // hub accepted.
  if (isEarly) window.close()
  expect(await starting).toBe(isAccepted && !isEarly)
  // Two more calls show that closing can be repeated: 'off' is still sent only once.
  window.close()
  window.close()
  expect(open.mock.lastCall![1]).toEqual({ addSubDevState: 'on', addDevTime: 180 })
  expect(close.mock.calls.map(([, params]) => params)).toEqual([{ addSubDevState: 'off' }])
})

test('the countdown of a hub’s search stays at 0 after its end', async () => {
  vi.useFakeTimers()
  open.mockResolvedValue(true)
  const window = new ZigbeeWindow({ deviceid: '1' } as never)
  await window.start()
  vi.advanceTimersByTime(180_000)
  window.close()
  expect(window.secondsLeft).toBe(0)
  vi.useRealTimers()
})

test('if the hub or another phone ends the search for devices, the app doesn’t end it again', async () => {
  // The params have to be observable, as the window watches them with a reaction. Writing 'off'
  // then closes it without a message, which leaves `pairing` at -1, and end() finds nothing left
  // to close.
  const { params } = observable({ params: { addSubDevState: 'on' } })
  open.mockResolvedValue(true)
  close.mockClear()
  const window = new ZigbeeWindow({ deviceid: '1', params } as never)
  await window.start()
  runInAction(() => (params.addSubDevState = 'off'))
  expect(window.pairing).toBe(-1)
  window.end()
  expect(close).not.toHaveBeenCalled()
})
