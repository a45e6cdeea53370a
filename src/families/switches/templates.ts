import { advertising } from './types/advertising'
import { common } from './types/common'
import { gsm } from './types/gsm'
import { matter } from './types/matter'
import { meters } from './types/meters'
import { receivers } from './types/receivers'
import { relays } from './types/relays'
import { split } from './types/split'
import { wallSwitch } from './types/wallSwitch'
import { zigbee } from './types/zigbee'

export default [
  ...common,
  gsm,
  ...advertising,
  ...zigbee,
  matter,
  ...relays,
  ...meters,
  wallSwitch,
  ...receivers,
  ...split,
]
