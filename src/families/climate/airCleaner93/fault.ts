import { I18n, type TextKey } from '../../../core/texts/I18n'
import { writeList } from '../../../core/util/words'
import type { FaultCode } from '../../../things/kits/appliance/fault'

/** What is broken, by its bit in the reported code. */
const parts: readonly (readonly [bit: number, text: TextKey])[] = [
  [8, 'CHECK_OXYGEN_LAMP'],
  [4, 'CHECK_UV_LAMP'],
  [2, 'CHECK_IONIZER'],
  [1, 'CHECK_FAN'],
]

/** Says what to check, by the code that the device reports; nothing when all is well. */
export function describeFault(fault: FaultCode | undefined): string | undefined {
  if (fault === undefined) return undefined
  const broken = parts.filter(([bit]) => Number(fault) & bit).map(([, text]) => I18n.t(text))
  return broken.length ? I18n.t('ABNORMAL', { parts: writeList(broken) }) : I18n.t('DEVICE_MALFUNCTION')
}
