import { valvePage } from './valvePage'

/** The page of the present radiator valve; `olderPage` is that of its predecessor. */
export default valvePage()
