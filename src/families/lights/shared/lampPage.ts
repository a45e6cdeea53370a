import { lightPage } from './lightPage'

export default lightPage()
/** Lamps whose controls are hidden while they are off. */
export const hiding = lightPage(() => ({ hidesWhileOff: true }))
