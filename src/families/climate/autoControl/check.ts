import { I18n } from '../../../core/texts/I18n'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import type { AutoMode } from './AutoMode'

const refuse = (text: 'first_larger_second' | 'enter_condition'): false => {
  ToastUtil.showToast(I18n.t(text))
  return false
}
/** Whether it can be saved by switches that take one limit for both; says why not. */
export function isComplete({ enable, highValue, lowValue }: AutoMode): boolean {
  const hasBoth = highValue !== '' && lowValue !== ''
  if (hasBoth && Number(highValue) < Number(lowValue)) return refuse('first_larger_second')
  return enable && highValue === '' && lowValue === '' ? refuse('enter_condition') : true
}
/** The missing limit is the same as the other. */
export function withBothLimits(mode: AutoMode): AutoMode {
  const whole = mode.copy()
  const { highValue, lowValue } = mode
  whole.take({ highValue: highValue === '' ? lowValue : highValue, lowValue: lowValue === '' ? highValue : lowValue })
  return whole
}
