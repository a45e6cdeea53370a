import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import type { TextKey } from '../../core/texts/I18n'
import {
  ArrowDown,
  ArrowLeft,
  ArrowRight,
  ArrowUp,
  ChevronDown,
  ChevronsDown,
  ChevronsLeftRight,
  ChevronsRightLeft,
  ChevronsUp,
  ChevronUp,
  CircleDot,
  DoorOpen,
  Lock,
  LockKeyhole,
  LockOpen,
  Pause,
  Power,
  Sun,
  SunDim,
  Volume1,
  Volume2,
  VolumeX,
} from '../../ui/icons'
import type { Drawing } from '../../ui/touch/QXImage'

interface ButtonIcon {
  /** For screen readers. */
  name: TextKey
  /** Shown while the device's video plays, in the highlight colour. */
  icon: Drawing
  offline_icon: Drawing
}

/** A drawing of the icon in one of the theme's colours. */
const inColor = (Glyph: typeof Sun, color: 'highLightTextColor' | 'descColor'): Drawing =>
  function ButtonSign({ size }) {
    return <Glyph size={size} color={getThemeColor(useQXColorScheme())[color]} />
  }
const createIcon = (name: TextKey, Glyph: typeof Sun): ButtonIcon => ({
  name,
  icon: inColor(Glyph, 'highLightTextColor'),
  offline_icon: inColor(Glyph, 'descColor'),
})

/** The cloud stores an icon's index in this list, so add new ones at the end. */
const icons: readonly ButtonIcon[] = [
  createIcon('BUTTON_ICON_PLAIN', CircleDot),
  createIcon('BUTTON_ICON_POWER', Power),
  createIcon('BUTTON_ICON_DOOR', DoorOpen),
  createIcon('BUTTON_ICON_UP', ChevronUp),
  createIcon('BUTTON_ICON_PAUSE', Pause),
  createIcon('BUTTON_ICON_DOWN', ArrowDown),
  createIcon('BUTTON_ICON_ALL_DOWN', ChevronsDown),
  createIcon('BUTTON_ICON_ALL_UP', ChevronsUp),
  createIcon('BUTTON_ICON_OPEN_CURTAIN', ChevronsLeftRight),
  createIcon('BUTTON_ICON_CLOSE_CURTAIN', ChevronsRightLeft),
  createIcon('BUTTON_ICON_LOCK', Lock),
  createIcon('BUTTON_ICON_LOCK', LockKeyhole),
  createIcon('BUTTON_ICON_UNLOCK', LockOpen),
  createIcon('BUTTON_ICON_LEFT', ArrowLeft),
  createIcon('BUTTON_ICON_RIGHT', ArrowRight),
  createIcon('BUTTON_ICON_UP', ArrowUp),
  createIcon('BUTTON_ICON_DOWN', ChevronDown),
  createIcon('BUTTON_ICON_QUIETER', Volume1),
  createIcon('BUTTON_ICON_LOUDER', Volume2),
  createIcon('BUTTON_ICON_MUTE', VolumeX),
  createIcon('BUTTON_ICON_DIMMER', SunDim),
  createIcon('BUTTON_ICON_BRIGHTER', Sun),
]

/** The pictures that a device's own buttons may have. */
export const getIconMap = (): readonly ButtonIcon[] => icons
