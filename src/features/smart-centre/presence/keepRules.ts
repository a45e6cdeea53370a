/*
 * Reads what the rules do with a device and later puts it back. The caller holds the result of
 * readRules in between and passes it to putRulesBack.
 */
import { isRecord, toList } from '../../../core/util/outside'
import { isSame } from '../../../things/changes/mergeEdits'
import type { Thing } from '../../../things/model/Thing'
import type { Executor, RandomSwitch } from '../core/randomSwitch'
import { rulesOfHome } from './rules'

/** By the id of the rule: what it does with a device. */
type Kept = Record<string, Executor[]>

const isOf = ({ deviceid }: Thing, one?: Executor): boolean => one?.deviceInfo?.deviceid === deviceid

/**
 * Refreshes before reading, so that changes from elsewhere are included. Rules without the device
 * are left out.
 */
export async function readRules(thing: Thing): Promise<Kept> {
  const rules = rulesOfHome()
  await rules.refresh!()
  const known = toList<RandomSwitch>(rules.known()).filter(isRecord) // another client may have left an empty one
  const parts = known.map(({ id, executors }) => [id, toList<Executor>(executors).filter((one) => isOf(thing, one))])
  return Object.fromEntries(parts.filter(([, own]) => own!.length))
}

/**
 * Works on the current rules, so one deleted meanwhile isn't made again. With nothing kept, it
 * succeeds without a change.
 */
export async function putRulesBack(thing: Thing, kept: Kept): Promise<boolean> {
  if (!Object.keys(kept).length) return true
  return rulesOfHome().change((fresh) =>
    fresh.map((rule) => {
      const all = toList<Executor>(rule?.executors)
      const own = kept[rule?.id] ?? []
      // Also true when nothing was kept for this rule, which then stays as it is.
      const isWhole = own.every((one) => all.some((other) => isSame(one, other)))
      return isWhole ? rule : { ...rule, executors: [...all.filter((one) => !isOf(thing, one)), ...own] }
    }),
  )
}
