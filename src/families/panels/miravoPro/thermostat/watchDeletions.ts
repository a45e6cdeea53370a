import { loadBehind } from '../../../../core/launch/firstPage'
import type { Thing } from '../../../../things/model/Thing'
import { thingEvents } from '../../../../things/model/thingEvents'
import { ThingsStore } from '../../../../things/model/ThingsStore'

type Stop = typeof import('./stop')
async function withPanels(work: (stop: Stop, panel: Thing) => Promise<void>): Promise<void> {
  // before anything is awaited: a deleted panel is about to leave the list
  const panels = ThingsStore.thingsList.filter(({ protocol }) => protocol.isMiravoPro)
  if (!panels.length) return
  const stop = await loadBehind(() => import('./stop'))
  await Promise.all(panels.map((panel) => work(stop, panel)))
}

const stopTaskOf = async (panel: Thing) =>
  (await loadBehind(() => import('../../switchPanel/task'))).stopWithPanel(panel)

/** Whoever deletes a thermostat's sensor, or its panel, leaves nothing that heats on. Answers how to stop. */
export function watchDeletions(): () => void {
  const stops = [
    thingEvents.thingLeaving.listen(({ thing, waitFor }) =>
      waitFor(withPanels(({ readBefore }, panel) => readBefore(thing, panel))),
    ),
    thingEvents.thingDeleted.listen((gone) => {
      void withPanels(({ stopWithout }, panel) => stopWithout(gone, panel))
      void stopTaskOf(gone)
    }),
  ]
  return () => stops.forEach((stop) => stop())
}
