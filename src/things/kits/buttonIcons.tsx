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
const pair = (name: TextKey, Glyph: typeof Sun): ButtonIcon => ({
  name,
  icon: inColor(Glyph, 'highLightTextColor'),
  offline_icon: inColor(Glyph, 'descColor'),
})

/** The cloud stores an icon's index in this list, so add new ones at the end. */
const icons: readonly ButtonIcon[] = [
  pair('BUTTON_ICON_PLAIN', CircleDot),
  pair('BUTTON_ICON_POWER', Power),
  pair('BUTTON_ICON_DOOR', DoorOpen),
  pair('BUTTON_ICON_UP', ChevronUp),
  pair('BUTTON_ICON_PAUSE', Pause),
  pair('BUTTON_ICON_DOWN', ArrowDown),
  pair('BUTTON_ICON_ALL_DOWN', ChevronsDown),
  pair('BUTTON_ICON_ALL_UP', ChevronsUp),
  pair('BUTTON_ICON_OPEN_CURTAIN', ChevronsLeftRight),
  pair('BUTTON_ICON_CLOSE_CURTAIN', ChevronsRightLeft),
  pair('BUTTON_ICON_LOCK', Lock),
  pair('BUTTON_ICON_LOCK', LockKeyhole),
  pair('BUTTON_ICON_UNLOCK', LockOpen),
  pair('BUTTON_ICON_LEFT', ArrowLeft),
  pair('BUTTON_ICON_RIGHT', ArrowRight),
  pair('BUTTON_ICON_UP', ArrowUp),
  pair('BUTTON_ICON_DOWN', ChevronDown),
  pair('BUTTON_ICON_QUIETER', Volume1),
  pair('BUTTON_ICON_LOUDER', Volume2),
  pair('BUTTON_ICON_MUTE', VolumeX),
  pair('BUTTON_ICON_DIMMER', SunDim),
  pair('BUTTON_ICON_BRIGHTER', Sun),
]

/** The pictures that a device's own buttons may have. */
export const getIconMap = (): readonly ButtonIcon[] => icons
