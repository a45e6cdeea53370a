/*
 * Pins down how a relay's protocol turns reports into fields, counter times, summed readings and
 * an on state, and how a stored scene action follows the work mode. Each test builds its own relay
 * with `aSwitch`, and later reports add to the earlier ones, so their order matters.
 */
import { expect, it, test } from 'vitest'
import { VERIFY_CODE } from '../../scenes/sceneContract'
import { aSwitch } from '../aSwitch'
import { HBKN_M8_PROTOCOL, WorkMode } from './HBKN_M8_PROTOCOL'
import { M8SceneElectricOperation } from './M8SceneElectricOperation'

it('a relay has defaults until it reports, and ignores unknown params', () => {
  const { protocol } = aSwitch(HBKN_M8_PROTOCOL, 2)
  const { WORK_MODE, MOTOR_TURN, SLED_BRIGHT, CURRENT_01, SELECTED_WORK_MODE, SWITCHES } = protocol
  expect([WORK_MODE, MOTOR_TURN, SLED_BRIGHT, CURRENT_01, SELECTED_WORK_MODE, SWITCHES.length]).toEqual([
    2,
    3,
    100,
    undefined,
    false,
    2,
  ])
  // The mode comes as text and must be kept as the number 1. Mode 2 was only a default, so
  // `SELECTED_WORK_MODE` turns true with this report.
  protocol.updateParams({ workMode: '1', current_01: 12, brand: 'x', pulses: [{ outlet: 0, pulse: 'on', width: 0 }] })
  expect([protocol.WORK_MODE, protocol.CURRENT_01, protocol.SELECTED_WORK_MODE]).toEqual([1, 12, true])
  expect([protocol.pulses[0]!.width, 'brand' in protocol.params]).toEqual([0, false])
})

// A start without an end means that the counter runs. Starting anew sends an empty end to clear
// the old one; for a motor, one press writes both channels.
test.each([
  ['starts one channel', {}, 1, WorkMode.asSwitch, { startTime_01: 'now', endTime_01: '' }],
  ['ends it', { startTime_01: 'before' }, 1, WorkMode.asSwitch, { startTime_01: 'before', endTime_01: 'now' }],
  [
    'starts anew',
    { startTime_01: 'a', endTime_01: 'b' },
    1,
    WorkMode.asSwitch,
    { startTime_01: 'now', endTime_01: '' },
  ],
  [
    'ends both channels of a motor',
    { startTime_00: 'before', startTime_01: 'before' },
    1,
    WorkMode.asMotor,
    { startTime_00: 'before', endTime_00: 'now', startTime_01: 'before', endTime_01: 'now' },
  ],
])('a press on the counter %s', (_, params, outlet, mode, sent) => {
  const { protocol } = aSwitch(HBKN_M8_PROTOCOL, 2, params)
  expect(protocol.getSendTimeParams(outlet, mode, 'now')).toEqual(sent)
})

it('the readings of a motor’s two channels are added up, and a query isn’t taken for a reading', () => {
  const { protocol } = aSwitch(HBKN_M8_PROTOCOL, 2, { oneKwhData_00: '0.10', oneKwhData_01: '0.20' })
  // The query is fed back like a report, and must leave 0.10 and 0.20 in place. Their plain sum
  // would be 0.30000000000000004, so 0.3 also proves rounding.
  protocol.updateParams(protocol.getSendRefreshParams(0, WorkMode.asMotor))
  expect([protocol.getOneKwhData(1, WorkMode.asSwitch), protocol.getOneKwhData(0, WorkMode.asMotor)]).toEqual([
    '0.20',
    0.3,
  ])
  protocol.updateParams({ oneKwhData_00: '1.00' })
  expect(protocol.getOneKwhData(0, WorkMode.asMotor)).toBe(1.2)
})

test('a scene that was made for a measuring relay can be saved only while it measures', () => {
  const { thing: device, protocol } = aSwitch(HBKN_M8_PROTOCOL, 2, { workMode: 3 })
  const [operation] = M8SceneElectricOperation.createWithObject({}, device)
  expect([operation!.verify().error, operation!.getServerParams()]).toEqual([VERIFY_CODE.SUCCESS, {}])
  // The same operation is asked again, so `verify` has to read the mode at each call.
  protocol.updateParams({ workMode: 1 })
  expect(operation!.verify().error).toBe(VERIFY_CODE.DUAL_M8_MODE_ERROR)
})

it('with a motor, a relay counts as on while the position isn’t “closed”', () => {
  const switches = [0, 1].map((outlet) => ({ outlet, switch: 'on' }))
  const { protocol } = aSwitch(HBKN_M8_PROTOCOL, 2, { workMode: 2, switches, currLocation: 0 })
  expect(protocol.isOn()).toBe(false)
  // The empty list must not clear the channels, as the last check needs them still on.
  protocol.updateParams({ currLocation: 40, switches: [] })
  expect(protocol.isOn()).toBe(true)
  protocol.updateParams({ workMode: 1 })
  expect(protocol.isOn()).toBe(true) // as its channels are
})
