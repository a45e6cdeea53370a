import { valvePage } from './valvePage'

/** The page of older valves, on which groups also show their state. */
export default valvePage({ showsGroupState: true })
