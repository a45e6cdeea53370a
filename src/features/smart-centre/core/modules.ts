import type { TextKey } from '../../../core/texts/I18n'
import { Cctv, Power, Thermometer, UserRound, Zap } from '../../../ui/icons'
import type { Picture } from '../../../ui/touch/QXImage'

/** The modules (cards) of the tab “Smart” by their names in the cloud's record, in the default order. */
const moduleTable = {
  sensor: { name: 'SMART_CENTER_MODULE_ENV', icon: Thermometer },
  cameraPanel: { name: 'SMART_CENTER_MODULE_LIVE_VIEW', icon: Cctv },
  deviceUsage: { name: 'SMART_CENTER_MODULE_DEVICE', icon: Power },
  demPanel: { name: 'SMART_CENTER_MODULE_USAGE', icon: Zap },
  presenceSimulation: { name: 'SMART_CENTER_MODULE_SIM', icon: UserRound },
} as const satisfies Record<string, { name: TextKey; icon: Picture }>

export type ModuleKey = keyof typeof moduleTable
export const moduleKeys = Object.keys(moduleTable) as readonly ModuleKey[]
/** The modules that only the owner of the home sees: cameras and energy. */
export const ownersOnly: readonly ModuleKey[] = ['cameraPanel', 'demPanel']

export const getIconByKey = (key: ModuleKey): Picture => moduleTable[key].icon
export const getNameByKey = (key: ModuleKey): TextKey => moduleTable[key].name
