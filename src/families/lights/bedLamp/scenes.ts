import { lightSceneTasks } from '../shared/lightSceneTasks'
import { BriskoLightModeOperation } from './BriskoLightModeOperation'

/** What scenes can do with the bed lamp: turn it on or off, and start one of its modes. */
export const bedLampTasks = lightSceneTasks('switch', {
  [BriskoLightModeOperation.ACTION_MODE_KEY]: BriskoLightModeOperation,
})
