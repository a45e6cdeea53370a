import { loadBehind } from '../../../../core/launch/firstPage'
import type { Thing } from '../../../../things/model/Thing'
import { thingEvents } from '../../../../things/model/thingEvents'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import { awaitWholeHome } from '../../../../things/model/wholeHome'

const loadThermostatHeaters = () => loadBehind(() => import('./release'))
const loadSwitchPanelTask = () => loadBehind(() => import('../../switchPanel/task'))
const loadHeaters = () => loadBehind(() => import('../../heaters/switchOff'))

const findPanels = (): Thing[] => ThingsStore.thingsList.filter(({ protocol }) => protocol.isMiravoPro)
/** Runs `work` for each large panel of the home, also for those that load later. */
async function withPanels(work: (panel: Thing) => Promise<void>): Promise<void> {
  // before anything is awaited: a deleted panel is about to leave the list
  const here = findPanels()
  const isNew = ({ deviceid }: Thing) => !here.some((one) => one.deviceid === deviceid)
  const others = ThingsStore.isKnownWhole ? [] : awaitWholeHome().then(() => findPanels().filter(isNew))
  await Promise.all([Promise.all(here.map(work)), Promise.resolve(others).then((late) => Promise.all(late.map(work)))])
}

/**
 * Turns heaters off when their panel, or the sensor of their thermostat, is deleted. Borrowed devices are only given back: their
 * owner's thermostats go on. Returns how to stop.
 */
export function watchDeletions(): () => void {
  /** Devices that this phone deletes: it has already remembered their heaters. */
  const prepared = new Set<string>()
  const stops = [
    thingEvents.thingLeaving.listen(({ thing, waitFor }) => {
      if (thing.sharedBy) return
      prepared.add(thing.deviceid)
      waitFor(withPanels(async (panel) => (await loadThermostatHeaters()).rememberHeaters(thing, panel)))
      waitFor(loadSwitchPanelTask().then((task) => task.rememberTask(thing)))
    }),
    thingEvents.thingDeleted.listen((gone) => {
      if (gone.sharedBy) return
      void loadSwitchPanelTask().then((task) => task.switchOffWithout(gone))
      if (prepared.delete(gone.deviceid))
        return void loadHeaters().then((heaters) => heaters.tellUnreachedAfterDeletion(gone))
      void withPanels(async (panel) => (await loadThermostatHeaters()).switchOffOrphans(gone, panel))
      void loadSwitchPanelTask().then((task) => task.switchOffRunningTask(gone))
    }),
  ]
  return () => stops.forEach((stop) => stop())
}
