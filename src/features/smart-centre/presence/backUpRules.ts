/*
 * Remembers a device's executors in each rule that has some, and offers a restore that puts them
 * back into the rules as they are by then. The set leftRules tells whether there is anything to
 * undo.
 */
import { I18n } from '../../../core/texts/I18n'
import { isRecord, toList } from '../../../core/util/outside'
import { isSame } from '../../../things/changes/mergeEdits'
import type { Backup } from '../../../things/kits/changeWork/backups'
import type { Thing } from '../../../things/model/Thing'
import type { Executor, RandomSwitch } from '../core/randomSwitch'
import { leftRules } from './leaveRules'
import { readRule, rulesOfHome } from './rules'

/** Saves what the rules of "Look like you're home" do with a device. Returns the function that restores it. */
export async function backUpRules({ deviceid }: Thing): Promise<Backup[]> {
  const isOwn = (one?: Executor): boolean => one?.deviceInfo?.deviceid === deviceid
  const findOwn = (rule?: RandomSwitch) => toList<Executor>(rule?.executors).filter(isOwn)
  const rules = rulesOfHome()
  // A mark from an earlier change would make restore write although the device hasn't left its
  // rules this time.
  leftRules.delete(deviceid)
  await rules.refresh!()
  const saved = toList<RandomSwitch>(rules.getKnown()).filter((rule) => isRecord(rule) && findOwn(rule).length)
  if (!saved.length) return []
  const restoreRule = (rule: RandomSwitch): RandomSwitch => {
    // For a rule that wasn't saved this is empty, so it counts as whole below and stays unchanged.
    const own = findOwn(saved.find(({ id }) => id === rule?.id))
    const all = toList<Executor>(rule?.executors)
    const isWhole = own.every((one) => all.some((other) => isSame(one, other)))
    // With b and a changed a in the rule, the result is b and the saved a.
    return isWhole ? rule : { ...rule, executors: [...all.filter((one) => !isOwn(one)), ...own] }
  }
  const names = saved.map((rule) => readRule(rule).name || I18n.t('SMART_CENTER_MODULE_SIM_SET'))
  const restore = async () => !leftRules.has(deviceid) || rules.change((fresh) => fresh.map(restoreRule))
  return [{ names, restore }]
}
