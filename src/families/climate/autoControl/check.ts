import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import type { AutoMode } from './AutoMode'
import { findRangeFault } from './range'

/** Why the rule can't be saved; the first reason counts. One limit is enough for these switches. */
function findFault(mode: AutoMode, thing: Thing, isFahrenheit: boolean): string | undefined {
  const { controlType, enable, highValue, lowValue } = mode
  const hasBoth = highValue !== '' && lowValue !== ''
  if (hasBoth && Number(highValue) < Number(lowValue)) return I18n.t('first_larger_second')
  if (!enable) return undefined
  if (!controlType) return I18n.t('CONTROL_TYPE_MISSING')
  if (highValue === '' && lowValue === '') return I18n.t('enter_condition')
  return findRangeFault(thing, controlType, [highValue, lowValue], isFahrenheit)
}
/** Whether the rule can be saved; shows a message if not. */
export function isComplete(mode: AutoMode, thing: Thing, isFahrenheit: boolean): boolean {
  const fault = findFault(mode, thing, isFahrenheit)
  if (fault) ToastUtil.showToast(fault)
  return !fault
}
/** Fills in a missing limit with the other one. */
export function withBothLimits(mode: AutoMode): AutoMode {
  const whole = mode.copy()
  const { highValue, lowValue } = mode
  whole.set({ highValue: highValue === '' ? lowValue : highValue, lowValue: lowValue === '' ? highValue : lowValue })
  return whole
}
