import { lightPage } from './lightPage'

/** The page of most lamps. */
export default lightPage()
/** The page of lamps whose controls are hidden while they are off. */
export const HidingLampPage = lightPage(() => ({ hidesWhileOff: true }))
