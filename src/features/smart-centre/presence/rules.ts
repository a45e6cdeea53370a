import { runInAction } from 'mobx'
import { refuseGuests } from '../../../things/model/homeRights'
import { homeStore } from '../../../things/model/HomeStore'
import { isSame, mergeEdits } from '../../../things/changes/mergeEdits'
import { readWithList } from '../../../connectivity/http/failure'
import { type Stored, stored } from '../../../things/changes/stored'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { wholeHome } from '../../../things/model/wholeHome'
import { isRecord, toList, toNumber, toRecord, toText } from '../../../core/util/outside'
import {
  changes,
  showAndSave,
  readRandomSwitchesCache,
  createHomeCheck,
  updateRandomSwitchesCache,
} from '../core/caches'
import { readRuleNames } from '../core/homeRecord'
import {
  createRandomSwitch,
  device2Executor,
  type Executor,
  type RandomSwitch,
  readHere,
  type Repeat,
} from '../core/randomSwitch'
import { httpResponseErrorHandler } from '../core/report'
import { smartCenterPresenceSimulationGet, smartCenterPresenceSimulationUpdate } from '../core/smartCenterHttp'
import { smartCenterStore } from '../core/smartCenterStore'

type Rules = readonly RandomSwitch[]

/** Reads the stored rules. One without an id gets its own text as id. */
const readRules = (rules: unknown): Rules =>
  toList<RandomSwitch>(rules).map((rule) => (isRecord(rule) && !rule.id ? { ...rule, id: JSON.stringify(rule) } : rule))

/** Shows the rules on their page and on the tab, and saves them for the next start. */
function showRules(rules: Rules): void {
  changes.count++
  runInAction(() => (smartCenterStore.randomSwitches = rules))
  void updateRandomSwitchesCache()
  void showAndSave({ presenceSimulationHomeInfo: { randomSwitches: readRuleNames(rules) } })
}

/** The current home's rules of “Look like you're home”, which switch devices at random. */
export function rulesOfHome(): Stored<Rules | undefined> {
  const { id: familyId } = homeStore.currentHome
  const isHere = createHomeCheck()
  const show = (rules?: Rules) => rules && isHere() && showRules(rules)
  return stored<Rules | undefined>({
    key: `presence of ${familyId}`,
    getKnown: () => smartCenterStore.randomSwitches,
    async read(isChange) {
      const ask = () => smartCenterPresenceSimulationGet({ familyId })
      const mayBeEmpty = !isChange || !smartCenterStore.randomSwitches?.length
      return readRules((await readWithList(ask, (data) => data.randomSwitches, mayBeEmpty)).randomSwitches)
    },
    write: (next) => smartCenterPresenceSimulationUpdate({ familyId, randomSwitches: [...next] }),
    show,
    check: () => refuseGuests(familyId),
    tell: httpResponseErrorHandler,
  })
}

/** Shows the saved rules first, then the cloud's. Throws if the cloud doesn't answer. */
export async function loadRules(): Promise<void> {
  const isHere = createHomeCheck()
  if (!smartCenterStore.randomSwitches) {
    const saved = await readRandomSwitchesCache()
    if (saved && isHere()) runInAction(() => (smartCenterStore.randomSwitches ??= saved))
  }
  await rulesOfHome().refresh!()
}

/**
 * The devices that the user can choose for a rule. As in scenes, a borrower doesn't decide when a lent device runs by itself,
 * but can take it out of a rule.
 */
export const getOfferedDevices = (chosen: readonly string[]): readonly Thing[] =>
  smartCenterStore.randomSwitchExecutionDeviceList.filter(
    ({ deviceid, sharedBy }) => !sharedBy || chosen.includes(deviceid),
  )

/** The fields that say when a rule runs. */
const timingFields = ['from', 'to', 'timeZone', 'repeat'] as const
const pickTiming = (rule: Partial<RandomSwitch>) => Object.fromEntries(timingFields.map((key) => [key, rule[key]]))
/** When a rule runs, by this phone's clock. */
const readTiming = (raw: RandomSwitch) => readHere(readRule(raw))

/** A device of a rule with an id, by which the editor merges changes of several phones. */
export type EditedExecutor = Executor & { id?: string }
const withId = (one: EditedExecutor): EditedExecutor =>
  toText(one?.deviceInfo?.deviceid) ? { ...one, id: one.deviceInfo.deviceid } : one
export const toExecutor = (thing: Thing): EditedExecutor => withId(device2Executor(thing))

/**
 * A rule for the editor: with times by this phone's clock, and with devices that are merged one by one with other phones'
 * changes. If the user doesn't change the times, they are saved as they were written.
 */
export function editedRule(rule: Stored<RandomSwitch>): Stored<RandomSwitch> {
  const open = (raw: RandomSwitch): RandomSwitch => ({
    ...raw,
    ...readTiming(raw),
    executors: toList<EditedExecutor>(raw.executors).map(withId),
  })
  return {
    ...rule,
    getKnown: () => open(rule.getKnown()),
    /** Start and end are merged as one value. */
    merge(opened, mine, fresh) {
      const isMoved = opened.from !== mine.from || opened.to !== mine.to
      const { from, to } = isMoved ? mine : fresh
      return { ...mergeEdits(opened, mine, fresh), from, to }
    },
    change: (wish) =>
      rule.change((fresh) => {
        const next = wish(open(fresh))
        const isMoved = !isSame(pickTiming(next), readTiming(fresh))
        const executors = next.executors.map((one: EditedExecutor) => {
          const { id: _, ...executor } = one ?? {}
          return one && executor
        })
        return { ...next, ...(!isMoved && pickTiming(fresh)), executors }
      }),
  }
}

/** The devices that a rule still switches. Once the whole home is loaded, devices that have left it don't count. */
export const findExecutors = ({ executors }: RandomSwitch): readonly Executor[] =>
  executors.filter(({ deviceInfo }) => !wholeHome() || ThingsStore.findDeviceEntityById(deviceInfo.deviceid))

const readClock = (value: unknown, defaults: string): string =>
  /^\d\d?:\d\d$/.test(toText(value)) ? toText(value) : defaults
function readRepeat(raw: unknown): Repeat {
  const { type, days: all, ...repeat } = toRecord(raw)
  const days = toList(all)
    .map((day) => toNumber(day))
    .filter((day) => day >= 1 && day <= 7)
  return type === 'dayOfWeek' && days.length ? { ...repeat, type, days } : { ...repeat, type: 'oneShot' }
}

/** Reads a rule that another client may have written in part. */
export function readRule(raw: RandomSwitch): RandomSwitch {
  const { name, from, to, repeat, executors, ...rest } = raw
  const defaults = createRandomSwitch()
  return {
    ...defaults,
    ...rest,
    name: toText(name),
    from: readClock(from, defaults.from),
    to: readClock(to, defaults.to),
    repeat: readRepeat(repeat),
    executors: toList<RandomSwitch['executors'][number] | undefined>(executors).flatMap((one) =>
      toText(one?.deviceInfo?.deviceid) ? one! : [],
    ),
  }
}
