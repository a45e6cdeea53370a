import { lightTasks } from '../shared/LightActionTask'
import { colorForms, whiteForms } from './forms'

/** What scenes can do with a dimmer with white only. */
export const whiteTasks = lightTasks(whiteForms)
/** What scenes can do with a dimmer with colours. */
export const colorTasks = lightTasks(colorForms)
