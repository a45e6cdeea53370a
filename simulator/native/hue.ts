import { HueBridge, lan } from './peers/hueBridges'

export default { HueBridge, lan }
