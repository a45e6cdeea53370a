import { valvePage } from './valvePage'

export default valvePage()
