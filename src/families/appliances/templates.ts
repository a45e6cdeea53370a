/*
 * Gathers the family's device types into the list that `module.ts` imports on demand.
 */
import type { TemplateRow } from '../../things/templates/template'
import bed from './bed/type'
import keypad from './keypad/type'
import robot from './robot/type'
import washer from './washer/type'

const templates: readonly TemplateRow[] = [robot, washer, bed, keypad]

export default templates
