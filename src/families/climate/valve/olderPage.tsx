import { valvePage } from './valvePage'

/** Groups of older valves show their state as well. */
export default valvePage({ showsGroupState: true })
