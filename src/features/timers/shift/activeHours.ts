import { getTimes, isOpenAt } from '../../../things/scenes/findObstacle'
import { SceneStore } from '../../../things/scenes/SceneStore'

/** Finds scenes with a start outside their active hours, which has no effect. The cloud doesn't report that. */
export const findOutsideHours = (ids: readonly string[]): string[] =>
  SceneStore.sceneList
    .filter(({ id, condition }) => {
      const { triggers = [], effectiveDateTimes: windows = [] } = condition ?? {}
      const times = triggers.flatMap(({ timeInfo }) => (timeInfo ? getTimes(timeInfo) : []))
      return (
        ids.includes(id!) && windows.length > 0 && !times.every((time) => windows.some((one) => isOpenAt(one, time)))
      )
    })
    .map(({ id }) => id!)
