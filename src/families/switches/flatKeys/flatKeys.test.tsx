/*
 * Runs the protocol of switches with one key per channel setting through reports, commands and
 * inching settings. `aSwitch` builds a device of a given size, and the results are compared with
 * plain objects. Sizes of one and several channels are both covered, because the keys have a
 * suffix only with several.
 */
import { expect, it, test } from 'vitest'
import { aSwitch } from '../../../things/kits/aSwitch'
import type { Params } from '../../../things/templates/template'
import { NEW_CHANNEL_SWITCH_PROTOCOL } from './NEW_CHANNEL_SWITCH_PROTOCOL'

it.each([
  [
    1,
    { switch: true, pulseEnable: true, pulseWidth: 3000 },
    { pulse: 'on', action: 'off', pulseWidth: 3000 },
    { switch: false },
  ],
  [
    2,
    { switch_00: true, pulseEnable_01: true, pulseSwitch_01: true },
    {
      pulses: [
        { outlet: 0, pulse: 'off', switch: 'off', width: 1000 },
        { outlet: 1, pulse: 'on', switch: 'on', width: 1000 },
      ],
    },
    { switch_00: false },
  ],
])('the keys of a switch with %i channels are read and written', (size, params, inching, toggled) => {
  const { protocol } = aSwitch(NEW_CHANNEL_SWITCH_PROTOCOL, size, params)
  expect(protocol.getInchingData()).toEqual(inching)
  expect(protocol.toggleIndex(0)).toEqual(toggled)
  // The command is fed back as if the device had reported it, so the keys that `turnAll` writes
  // must also be ones that `updateParam` understands.
  protocol.updateParams(protocol.turnAll(false))
  expect(protocol.isOn()).toBe(false)

  // Writing the expected settings back must leave them unchanged, which shows that both
  // translations agree.
  protocol.updateParams(protocol.getInchingParams(inching))
  expect(protocol.getInchingData()).toEqual(inching)
})

test('commands in the format of other switches are translated', () => {
  const translate = (size: number, params: Params) => aSwitch(NEW_CHANNEL_SWITCH_PROTOCOL, size).protocol.guard(params)
  // "flip" is neither "on" nor "off", so outlet 2 is missing from the first result, while `timers`
  // passes through.
  const switches = ['on', 'off', 'flip'].map((word, outlet) => ({ outlet, switch: word }))
  expect([
    translate(3, { switches, timers: 1 }),
    translate(3, { switch: 'off', outlet: 2 }),
    translate(1, { switch: 'off' }),
    translate(1, { switch: true, pulseWidth: 500 }),
  ]).toEqual([
    { switch_00: true, switch_01: false, timers: 1 },
    { switch_02: false },
    { switch: false },
    { switch: true, pulseWidth: 500 },
  ])
})

test('limits can be set only once the device has reported all their ranges', () => {
  const limits = ['pUpRange', 'pLowRange', 'vRange', 'cRange'].flatMap((name) => [`${name}Min`, `${name}Max`])
  const all = Object.fromEntries(limits.map((name) => [name, 0]))
  // A limit of 0 counts as reported, because the check asks for a finite number; only the
  // undefined `cRangeMax` holds it back.
  const { protocol } = aSwitch(NEW_CHANNEL_SWITCH_PROTOCOL, 1, { ...all, cRangeMax: undefined })
  expect(protocol.checkOverloadRange()).toBe(false)
  protocol.updateParams({ cRangeMax: 16 })
  expect(protocol.checkOverloadRange()).toBe(true)
})
