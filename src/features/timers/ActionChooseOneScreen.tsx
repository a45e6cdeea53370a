/*
 * Builds the default export from two values, `on` and `off`.
 */
import { createActionChoice } from './createActionChoice'

export default createActionChoice(['on', 'off'])
