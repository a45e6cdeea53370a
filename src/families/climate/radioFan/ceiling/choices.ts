import { StorageKeys } from '../../../../core/storage/StorageKeys'
import type { TextKey } from '../../../../core/texts/I18n'
import { ChevronDown, ChevronUp, Gauge, Leaf, Lightbulb, Moon, Sun, Wind } from '../../../../ui/icons'
import type { FanState } from './FanState'

export interface Item {
  /** The command that chooses this item. */
  type: string
  /** The value in the remembered state. */
  value: string | number
  name: TextKey
  icon?: typeof Leaf
}
/** A tile of the page, which opens a sheet with choices. */
export interface Tile {
  name: TextKey
  icon: typeof Leaf
  stateKey: 'speed' | 'direction' | 'lightEffect'
  /** The part of the fan that must be on for a choice to apply. */
  subSwitch: 'fanSwitch' | 'lightSwitch'
  items: readonly Item[]
}

const item = (type: string, name: TextKey, icon: typeof Leaf): Item => ({ type, value: type, name, icon })
const gearNames = ['LEVEL_1', 'LEVEL_2', 'LEVEL_3', 'LEVEL_4', 'LEVEL_5', 'LEVEL_6'] as const

/** What can be chosen on the page, each in a sheet of its own. */
export const tiles: readonly Tile[] = [
  {
    name: 'LEVEL_FAN_LIGHT',
    icon: Gauge,
    stateKey: 'speed',
    subSwitch: 'fanSwitch',
    items: gearNames.map((name, index) => ({ type: StorageKeys.WIND_GEAR, value: index + 1, name })),
  },
  {
    name: 'FAN_MODE',
    icon: Wind,
    stateKey: 'direction',
    subSwitch: 'fanSwitch',
    items: [
      item(StorageKeys.POSITIVE_WIND, 'DOWNDRAFT_MODE', ChevronDown),
      item(StorageKeys.NEGATIVE_WIND, 'UPDRAFT_MODE', ChevronUp),
      item(StorageKeys.NATURE_WIND, 'NATURAL_BREEZE', Leaf),
    ],
  },
  {
    name: 'LIGHT_MODE',
    icon: Lightbulb,
    stateKey: 'lightEffect',
    subSwitch: 'lightSwitch',
    items: [
      item(StorageKeys.WHITE_LIGHT, 'COOL_LIGHT', Sun),
      item(StorageKeys.WARM_LIGHT, 'WARM_LIGHT', Sun),
      item(StorageKeys.MIDDLE_LIGHT, 'NEUTRAL_LIGHT', Sun),
      item(StorageKeys.NIGHT_LIGHT, 'LITTLE_NIGHT_LIGHT', Moon),
    ],
  },
]

/** The current choice of a tile; undefined while the fan or its lamp is off. */
export function findChosen({ stateKey, subSwitch, items }: Tile, state: FanState): Item | undefined {
  if (!state.mainSwitch || !state[subSwitch]) return undefined
  return items.find(({ value }) => String(value) === String(state[stateKey])) // a speed may be stored as text
}
