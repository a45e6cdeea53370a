import { runInAction } from 'mobx'
import { homeStore } from '../../../things/model/HomeStore'
import { type Stored, stored } from '../../../things/changes/stored'
import { isRecord, toList, toNumber, toRecord, toText } from '../../../core/util/outside'
import { changes, keepInHome, readRandomSwitchesCache, stayHere, updateRandomSwitchesCache } from '../core/caches'
import { readNames } from '../core/homeRecord'
import { createRandomSwitch, type RandomSwitch, type Repeat } from '../core/randomSwitch'
import { httpResponseErrorHandler } from '../core/report'
import { smartCenterPresenceSimulationGet, smartCenterPresenceSimulationUpdate } from '../core/smartCenterHttp'
import { smartCenterStore } from '../core/smartCenterStore'

type Rules = readonly RandomSwitch[]

/** One without an id is known by what it says, and keeps that as its id. */
const readRules = (rules: unknown): Rules =>
  toList<RandomSwitch>(rules).map((rule) => (isRecord(rule) && !rule.id ? { ...rule, id: JSON.stringify(rule) } : rule))

function keep(rules: Rules): void {
  changes.count++
  runInAction(() => (smartCenterStore.randomSwitches = rules))
  void updateRandomSwitchesCache()
  void keepInHome({ presenceSimulationHomeInfo: { randomSwitches: readNames(rules) } })
}

/** The rules of the home that is current now. */
export function rulesOfHome(): Stored<Rules | undefined> {
  const { id: familyId } = homeStore.currentHome
  const isHere = stayHere()
  return stored<Rules | undefined>({
    key: `presence of ${familyId}`,
    known: () => smartCenterStore.randomSwitches,
    async read() {
      const reply = await smartCenterPresenceSimulationGet({ familyId })
      if (reply.error !== 0) throw reply
      return readRules(reply.data?.randomSwitches)
    },
    write: (next) => smartCenterPresenceSimulationUpdate({ familyId, randomSwitches: [...next] }),
    keep: (rules) => rules && isHere() && keep(rules),
    tell: httpResponseErrorHandler,
  })
}

/** Those of last time, until the cloud has told the others. Fails when it doesn't. */
export async function loadRules(): Promise<void> {
  const isHere = stayHere()
  if (!smartCenterStore.randomSwitches) {
    const kept = await readRandomSwitchesCache()
    if (kept && isHere()) runInAction(() => (smartCenterStore.randomSwitches ??= kept))
  }
  await rulesOfHome().refresh!()
}

const readClock = (value: unknown, usual: string): string =>
  /^\d\d?:\d\d$/.test(toText(value)) ? toText(value) : usual
function readRepeat(raw: unknown): Repeat {
  const { type, days: all, ...repeat } = toRecord(raw)
  const days = toList(all)
    .map((day) => toNumber(day))
    .filter((day) => day >= 1 && day <= 7)
  return type === 'dayOfWeek' && days.length ? { ...repeat, type, days } : { ...repeat, type: 'oneShot' }
}

/** Another client may have left something out. */
export function readRule(raw: RandomSwitch): RandomSwitch {
  const { name, from, to, repeat, executors, ...rest } = raw
  const usual = createRandomSwitch()
  return {
    ...usual,
    ...rest,
    name: toText(name),
    from: readClock(from, usual.from),
    to: readClock(to, usual.to),
    repeat: readRepeat(repeat),
    executors: toList<RandomSwitch['executors'][number] | undefined>(executors).flatMap((one) =>
      toText(one?.deviceInfo?.deviceid) ? one! : [],
    ),
  }
}
