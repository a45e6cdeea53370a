import { lightTasks } from '../shared/LightActionTask'
import { partnerForms } from './forms'

/** What scenes can do with the bulb: on, off, toggle, and the light that it shows. */
export const partnerTasks = {
  ...lightTasks(partnerForms),
  otherOperationProps: { light: { supportFlip: () => true } },
}
