/*
 * Joins the device templates of the remotes into one flat list, with infrared first and the motors
 * last.
 */
import type { TemplateRow } from '../../things/templates/template'
import infrared from './infrared/type'
import { motors } from './motors'
import radio from './radio/types'
import scene from './scene/types'

const templates: readonly TemplateRow[] = [infrared, ...radio, ...scene, ...motors]

export default templates
