import { runInAction } from 'mobx'
import { homeStore } from '../../../things/model/HomeStore'
import { type Stored, stored } from '../../../things/changes/stored'
import { toList, toRecord, toText } from '../../../core/util/outside'
import { changes, keepInHome, readRandomSwitchesCache, stayHere, updateRandomSwitchesCache } from '../core/caches'
import { readNames } from '../core/homeRecord'
import { createRandomSwitch, type RandomSwitch } from '../core/randomSwitch'
import { httpResponseErrorHandler } from '../core/report'
import { smartCenterPresenceSimulationGet, smartCenterPresenceSimulationUpdate } from '../core/smartCenterHttp'
import { smartCenterStore } from '../core/smartCenterStore'

type Rules = readonly RandomSwitch[]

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
      return toList<RandomSwitch>(reply.data?.randomSwitches)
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

/** Another client may have left something out. */
export function readRule(raw: RandomSwitch): RandomSwitch {
  const { name, from, to, repeat, executors, ...rest } = raw
  const usual = createRandomSwitch()
  return {
    ...usual,
    ...rest,
    name: toText(name),
    from: toText(from) || usual.from,
    to: toText(to) || usual.to,
    repeat: { ...usual.repeat, ...toRecord(repeat) },
    executors: toList(executors),
  }
}
