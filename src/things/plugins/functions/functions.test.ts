/*
 * Checks how the rules in a device's model link its functions in a scene, and how a curtain's
 * values become a condition. The rule tests take their models from `DynamicFunctionTemplates`, so
 * a change to those models can break them.
 */
import { expect, test } from 'vitest'
import type { Thing } from '../../model/Thing'
import {
  getChangedFunctionResult,
  getDisableRuleByOperationRules,
  getOperationRulesByFunctionKey,
  setOperationInitRules,
  verifySceneRequiredOneFunctions,
} from './DynamicDeviceFunctions'
import { DynamicFunctionTemplates } from './DynamicFunctionTemplates'
import { DynamicDeviceOperation } from './DynamicDeviceOperation'

const fan = DynamicFunctionTemplates['uiid220']!
const rulesOf = (key: string) => getOperationRulesByFunctionKey(key, fan)!
const createThing = (name: string) =>
  ({ isDynamicDevice: true, dynamicDeviceJSON: DynamicFunctionTemplates[name] }) as unknown as Thing

test('the value of one function can disable others, or change them', () => {
  expect(getDisableRuleByOperationRules(rulesOf('fSwitch'), 'mode', false)).toBe(true)
  expect(getDisableRuleByOperationRules(rulesOf('fSwitch'), 'mode', true)).toBe(false)
  // Null is a value to set, here to clear the speed, while undefined below says that no rule
  // changes the mode.
  expect(getChangedFunctionResult(rulesOf('mode'), 'speed', 'comfort')).toBeNull()
  expect(getChangedFunctionResult(rulesOf('speed'), 'mode', '4')).toBeUndefined()
})

test('default values decide which functions are disabled at first', () => {
  const entry = (value: unknown) => [{ key: 'fSwitch', value: [value] }]
  // Each entry names the function and the value that cause the disabling: here a switch with no
  // choice yet, below a `workMode` of '1'.
  expect(setOperationInitRules(createThing('uiid220'), false)).toEqual({ mode: entry(null), speed: entry(null) })
  expect(setOperationInitRules(createThing('uiid7017'), false)).toEqual({
    manTargetTemp: [{ key: 'workMode', value: ['1'] }],
  })
})

test('a fan that is turned on needs its speed or its mode', () => {
  const check = (operations: { key: string; disable: boolean }[]) =>
    verifySceneRequiredOneFunctions(createThing('uiid220'), false, { key: 'fSwitch', value: true }, operations)
  // With the speed disabled and no mode in the list, neither of the two is left; one enabled
  // function is enough below.
  expect(check([{ key: 'speed', disable: true }])).toBe(false)
  expect(check([{ key: 'mode', disable: false }])).toBe(true)
})

test('the condition for a curtain has each chosen value', () => {
  const device = { protocol: { canPercentControl: () => true } }
  const [operation] = DynamicDeviceOperation.createWithObject({ openPercent: 0 }, device)
  expect(operation!.verify().error).toBe(0)
  // A position of 0 is a real value and must not be taken for a missing one.
  expect(operation!.getDesc()).toBe('0%')
  operation!.value = { openPercent: 20, curtainAction: 'open' }
  // Both values must hold, and only the text value gets quotes.
  expect(operation!.getServerStr()).toBe("update.params.openPercent==20&&update.params.curtainAction=='open'")
  const [other] = DynamicDeviceOperation.createWithObject({ switch: 'on' }, device)
  expect(other!.verify().error).not.toBe(0)
})
