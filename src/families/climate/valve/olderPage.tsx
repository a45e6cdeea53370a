import { valvePage } from './valvePage'

/** Valves of the first generation tell a group's state too. */
export default valvePage({ tellsGroup: true })
