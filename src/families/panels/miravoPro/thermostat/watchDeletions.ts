import { loadBehind } from '../../../../core/launch/firstPage'
import { thingEvents } from '../../../../things/model/thingEvents'
import { ThingsStore } from '../../../../things/model/ThingsStore'

/** Whoever deletes a thermostat's sensor, or its panel, leaves nothing that heats on. Answers how to stop. */
export const watchDeletions = (): (() => void) =>
  thingEvents.thingDeleted.listen((gone) => {
    const panels = ThingsStore.thingsList.filter(({ protocol }) => protocol.isMiravoPro)
    if (!panels.length) return
    void loadBehind(() => import('./stop')).then(({ stopWithout }) =>
      panels.forEach((panel) => void stopWithout(gone, panel)),
    )
  })
