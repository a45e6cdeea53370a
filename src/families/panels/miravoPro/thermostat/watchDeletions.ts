import { loadBehind } from '../../../../core/launch/firstPage'
import type { Thing } from '../../../../things/model/Thing'
import { thingEvents } from '../../../../things/model/thingEvents'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import { awaitWholeHome } from '../../../../things/model/wholeHome'
import { duringDeletion, endDeletion } from '../../heaters/deletions'

type Stop = typeof import('./stop')
const findPanels = (): Thing[] => ThingsStore.thingsList.filter(({ protocol }) => protocol.isMiravoPro)
async function withPanels(work: (stop: Stop, panel: Thing) => Promise<void>): Promise<void> {
  const workWith = async (panels: readonly Thing[]) => {
    if (!panels.length) return
    const stop = await loadBehind(() => import('./stop'))
    await Promise.all(panels.map((panel) => work(stop, panel)))
  }
  // before anything is awaited: a deleted panel is about to leave the list
  const here = findPanels()
  const isNew = ({ deviceid }: Thing) => !here.some((one) => one.deviceid === deviceid)
  const others = ThingsStore.isWhole ? [] : awaitWholeHome().then(() => findPanels().filter(isNew))
  await Promise.all([workWith(here), Promise.resolve(others).then(workWith)])
}

const loadTask = () => loadBehind(() => import('../../switchPanel/task'))

/** Whoever deletes a thermostat's sensor, or its panel, leaves nothing that heats on. Answers how to stop. */
export function watchDeletions(): () => void {
  const stops = [
    thingEvents.thingLeaving.listen(({ thing, waitFor }) => {
      const stops = [
        withPanels(({ prepareStops }, panel) => prepareStops(thing, panel)),
        loadTask().then(({ prepareStop }) => prepareStop(thing)),
      ]
      waitFor(duringDeletion(thing, Promise.all(stops)))
    }),
    thingEvents.thingDeleted.listen((gone) => {
      if (endDeletion(gone)) return // what it leaves behind is written down, or about to be
      void withPanels(({ stopWithout }, panel) => stopWithout(gone, panel))
      void loadTask().then(({ stopWithPanel }) => stopWithPanel(gone))
    }),
  ]
  return () => stops.forEach((stop) => stop())
}
