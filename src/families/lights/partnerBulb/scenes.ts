/*
 * Adds to the shared light tasks that the `light` part can be flipped.
 */
import { lightTasks } from '../shared/LightActionTask'
import { partnerForms } from './forms'

export const partnerTasks = {
  ...lightTasks(partnerForms),
  otherOperationProps: { light: { supportFlip: () => true } },
}
