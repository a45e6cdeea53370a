/*
 * Joins the sensor types into one list; modules that export several rows are spread, and single
 * rows are added as they are.
 */
import type { TemplateRow } from '../../things/templates/template'
import centre from './centre/types'
import climate from './climate/types'
import door from './door/types'
import doorbell from './doorbell/types'
import motion from './motion/types'
import security from './security/type'
import repeater from './zigbee/repeater'
import zigbee from './zigbee/types'

const templates: readonly TemplateRow[] = [...climate, ...zigbee, repeater, ...door, motion, doorbell, centre, security]

export default templates
