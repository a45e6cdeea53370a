/*
 * Builds the scene tasks around `state`, with each operation class stored under its own channel
 * key.
 */
import { LightBrightOperation, LightColorGOperation } from '../shared/levels'
import { litTasks } from '../shared/litTasks'

export const ceilingTasks = litTasks('state', {
  [LightBrightOperation.ACTION_CHANNEL0_KEY]: LightBrightOperation,
  [LightColorGOperation.ACTION_CHANNEL1_KEY]: LightColorGOperation,
})
