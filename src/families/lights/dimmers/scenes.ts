/*
 * Builds the scene tasks from the same stored forms as the timers.
 */
import { lightTasks } from '../shared/LightActionTask'
import { colorForms, whiteForms } from './forms'

export const whiteTasks = lightTasks(whiteForms)
export const colorTasks = lightTasks(colorForms)
