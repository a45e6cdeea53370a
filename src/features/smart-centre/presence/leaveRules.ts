import { I18n } from '../../../core/texts/I18n'
import { toList } from '../../../core/util/outside'
import { writeList } from '../../../core/util/words'
import { ask } from '../../../things/model/askCloud'
import type { Thing } from '../../../things/model/Thing'
import type { Ending } from '../../../things/scenes/agreeOnScenes'
import type { ChangeAction } from '../../../things/scenes/deviceActions'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import type { Executor, RandomSwitch } from '../core/randomSwitch'
import { readRule, rulesOfHome } from './rules'

type Action = Executor['deviceInfo']['actions'][number]

/** Reads the rules from the cloud. After a failure shows the reason, and returns undefined. */
async function readFresh(rules: ReturnType<typeof rulesOfHome>): Promise<RandomSwitch[] | undefined> {
  const isRead = await ask(() => rules.refresh!().then(() => ({ error: 0 })))
  return isRead && toList<RandomSwitch>(rules.getKnown())
}

/** Changes what the rules switch of this device, after some of its channels were set to exclude each other. */
export async function changeRules(thing: Thing, change: ChangeAction): Promise<boolean> {
  const rules = rulesOfHome()
  const changeExecutor = (one: Executor): Executor => {
    if (one?.deviceInfo?.deviceid !== thing.deviceid) return one
    const actions = toList<Action>(one.deviceInfo.actions)
    const next = actions.map((action) => ({ ...action, params: change(action?.params ?? {}, [thing]) }))
    const isSame = next.every(({ params }, place) => params === actions[place]?.params)
    return isSame ? one : { ...one, deviceInfo: { ...one.deviceInfo, actions: next } }
  }
  const isTouched = (rule?: RandomSwitch) =>
    toList<Executor>(rule?.executors).some((one) => changeExecutor(one) !== one)
  const known = await readFresh(rules)
  if (!known?.some(isTouched)) return Boolean(known)
  const changeRule = (rule: RandomSwitch) =>
    isTouched(rule) ? { ...rule, executors: rule.executors.map(changeExecutor) } : rule
  return rules.change((fresh) => fresh.map(changeRule))
}

/** The ids of devices that `leaveRules` has taken out of their rules. Only for these `backUpRules` restores them. */
export const leftRules = new Set<string>()

/**
 * Asks the user to take a device out of the rules, before it works in another way, for example as a motor, or moves to another
 * home with all in `moving`. Returns the function that does it, or undefined if the user doesn't agree.
 */
export async function leaveRules(thing: Thing, moving: readonly Thing[] = [thing]): Promise<Ending | undefined> {
  const { deviceid, name } = thing
  const isOther = (one?: Executor) => !moving.some((other) => other.deviceid === one?.deviceInfo?.deviceid)
  const hasIt = (rule?: RandomSwitch) => !toList<Executor>(rule?.executors).every(isOther)
  const rules = rulesOfHome()
  const found = (await readFresh(rules))?.filter(hasIt)
  if (!found) return undefined
  if (!found.length) return async () => true
  const isAgreed = await DialogUtil.askWarnDialog({
    title: I18n.t('SMART_CENTER_SIM_LEAVE', { name }),
    desc: I18n.t('SMART_CENTER_SIM_LEAVE_RULES', {
      rules: writeList(found.map((rule) => readRule(rule).name || I18n.t('SMART_CENTER_MODULE_SIM_SET'))),
    }),
    confirmText: I18n.t('SHARE_REMOVE'),
    cancelText: I18n.t('CANCEL'),
  })
  const leave = (rule: RandomSwitch) => (hasIt(rule) ? { ...rule, executors: rule.executors.filter(isOther) } : rule)
  const leaveAll = () =>
    rules.change((fresh) => {
      leftRules.add(deviceid)
      return fresh.map(leave)
    })
  return isAgreed ? leaveAll : undefined
}
