import { lightPage } from './lightPage'

export default lightPage()
/** Those whose controls can't be seen while they are off. */
export const hiding = lightPage(() => ({ hidesWhileOff: true }))
