/*
 * Adds the bed lamp's numbered modes to the shared scene tasks for lights.
 */
import { lightSceneTasks } from '../shared/lightSceneTasks'
import { BriskoLightModeOperation } from './BriskoLightModeOperation'

export const bedLampTasks = lightSceneTasks('switch', {
  [BriskoLightModeOperation.ACTION_MODE_KEY]: BriskoLightModeOperation,
})
