import { HueBridge, lan } from './peers/hueBridges'

// The simulated Hue bridges: the module that finds them, and their answers on the local network
export default { HueBridge, lan }
