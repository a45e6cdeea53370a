import { I18n } from '../../../core/texts/I18n'
import { toList } from '../../../core/util/outside'
import { writeList } from '../../../core/util/words'
import { ask } from '../../../things/model/askCloud'
import type { Thing } from '../../../things/model/Thing'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import type { Executor, RandomSwitch } from '../core/randomSwitch'
import { readRule, rulesOfHome } from './rules'

/** The cloud would go on switching a device that works as something else now; true when no rule names it any more. */
export async function leaveRules({ deviceid, name }: Thing): Promise<boolean> {
  const isOther = (one?: Executor) => one?.deviceInfo?.deviceid !== deviceid
  const hasIt = (rule?: RandomSwitch) => !toList<Executor>(rule?.executors).every(isOther)
  const rules = rulesOfHome()
  if (!(await ask(() => rules.refresh!().then(() => ({ error: 0 }))))) return false
  const found = toList<RandomSwitch>(rules.known()).filter(hasIt)
  if (!found.length) return true
  const isAgreed = await DialogUtil.askWarnDialog({
    title: I18n.t('SMART_CENTER_SIM_LEAVE', { name }),
    desc: I18n.t('SMART_CENTER_SIM_LEAVE_RULES', {
      rules: writeList(found.map((rule) => readRule(rule).name || I18n.t('SMART_CENTER_MODULE_SIM_SET'))),
    }),
    confirmText: I18n.t('SHARE_REMOVE'),
    cancelText: I18n.t('CANCEL'),
  })
  const leave = (rule: RandomSwitch) => (hasIt(rule) ? { ...rule, executors: rule.executors.filter(isOther) } : rule)
  return isAgreed && rules.change((fresh) => fresh.map(leave))
}
