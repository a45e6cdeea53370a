/*
 * Builds devices straight from a protocol with aSwitch and checks their readings, their scene
 * conditions and their fault report. The readings and the conditions share one device, switched on
 * at power 1550, so a test must not change it. Conditions are checked in both directions: read
 * from the server's text, and built from what a user enters.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { expect, it, test, vi } from 'vitest'
import { aSwitch } from '../../../things/kits/aSwitch'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { AMMETER_MULTIPLE_CHANNEL_PROTOCOL } from './AMMETER_MULTIPLE_CHANNEL_PROTOCOL'
import { MonthPowerConsumptionOperation, PowerOperation, TodayPowerConsumptionOperation } from './meterConditions'
import { POWER_METERING_SWITCH_PROTOCOL } from './POWER_METERING_SWITCH_PROTOCOL'

const { thing: device, protocol: meter } = aSwitch(POWER_METERING_SWITCH_PROTOCOL, 1, { switch: 'on', power: 1550 })

it('a meter has the readings of one channel', () => {
  expect([meter.isOn(), meter.power, meter.switches.length, meter.pulses[0]!.width]).toEqual([true, 1550, 1, 500])
})

test.each([
  [PowerOperation, 'update.params.power<1550', 'Power below 15.5 W'],
  [PowerOperation, 'update.params.power>2990', 'Power above 29.9 W'],
  [TodayPowerConsumptionOperation, 'update.params.dayKwh>100', 'Used today: more than 1 kWh'],
  [MonthPowerConsumptionOperation, 'update.params.monthKwh>12005', 'Used this month: more than 120.05 kWh'],
])('%o stores hundredths and describes them in whole units', (Condition, text, words) => {
  // The text joins the switch state and a threshold with &&, but getServerStr gives back only the
  // threshold. Amounts are hundredths, so 12005 is described as 120.05 kWh.
  const [condition] = Condition.createWithString(`update.params.switch=='on'&&${text}`, device)
  expect([condition!.getDesc(), condition!.getServerStr()]).toEqual([words, text])
  // Text without a threshold still gives a condition, with an empty server text.
  expect(Condition.createWithString("update.params.switch=='on'", device)[0]!.getServerStr()).toBe('')
})

it('the user chooses an amount, and “above” or “below”', () => {
  // Forced to true, so that the test doesn't depend on what this device supports. 12.3 W is then
  // stored as 1230.
  vi.spyOn(DeviceFunctionCreator, 'isSupportPowerLess').mockReturnValue(true)
  const condition = new PowerOperation({ key: 'power', device })
  render(condition.renderConditionPicker())
  fireEvent.change(screen.getByRole('textbox'), { target: { value: '12.3' } })
  fireEvent.click(screen.getByRole('radio', { name: /Below/ }))
  expect(condition.getServerStr()).toBe('update.params.power<1230')
  vi.restoreAllMocks()
})

// subDevCom reads the other way round from overTemp and overLimit: false is the fault. One false
// entry in cse7761Com is enough.
test.each([
  [{ subDevCom: true, overTemp: false, cse7761Com: [true, true] }, false],
  [{ subDevCom: true, cse7761Com: [true, false] }, true],
  [{ subDevCom: false }, true],
  [{ overLimit: true }, true],
  [{}, false],
])('the fault report of a meter is read: %o', (faultState, isFault) => {
  const { protocol } = aSwitch(AMMETER_MULTIPLE_CHANNEL_PROTOCOL, 4, { faultState })
  expect(protocol.faultState).toBe(isFault)
})
