/*
 * Maps each socket layout through `drawSockets` for `pick`.
 */
import { drawSockets } from '../../../things/kits/switchDetail/pictures'
import { layouts, pick } from './plugIcons'

export const getPlugPicture = pick(layouts.map(drawSockets))
