import { getTimes, isOpenAt } from '../../../things/scenes/findObstacle'
import { SceneStore } from '../../../things/scenes/SceneStore'

/** Scenes with a start that lies outside their active hours, so that it does nothing. The cloud doesn't say so. */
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
