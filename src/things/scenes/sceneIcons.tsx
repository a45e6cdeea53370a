import { View } from 'react-native'
import { useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import {
  Bed,
  Bell,
  BookOpen,
  CircleQuestionMark,
  Clock,
  Coffee,
  CookingPot,
  DoorOpen,
  Hourglass,
  House,
  Lamp,
  Leaf,
  MoonStar,
  Nfc,
  PartyPopper,
  PlugZap,
  Pointer,
  Sun,
  Sunrise,
  Sunset,
  Tv,
  WandSparkles,
  Workflow,
} from '../../ui/icons'
import type { Drawing, Picture } from '../../ui/touch/QXImage'
import type { Thing } from '../model/Thing'
import { getDeviceIcon, PlugPicture } from '../templates/pictures'
import type { Picture as DevicePicture } from '../templates/template'

export type ScenePicture = Picture

/** Colours of the pictures: for the light and for the dark mode. */
const tones = {
  amber: ['#A8690B', '#F0BE6C'],
  indigo: ['#4B5BB5', '#A5B2F5'],
  green: ['#0C7761', '#52CFB0'],
  blue: ['#2A6BB0', '#7FB6EE'],
  violet: ['#7A4DA8', '#CBA6EF'],
  coral: ['#B5492F', '#F5A28C'],
  rose: ['#AD3F6D', '#F2A0C1'],
  grey: ['#56615C', '#A3AEA9'],
} as const
type Tone = keyof typeof tones

/** Draws a symbol on a field of its own tone; the square ones match the plates that devices are drawn on. */
export const sign = (Glyph: typeof Sun, tone: Tone, isRound = false): Drawing =>
  function SceneSign({ size }) {
    const color = tones[tone][useQXColorScheme() === 'dark' ? 1 : 0]
    const side = isRound ? size : size * 0.8
    const field = { width: side, height: side, borderRadius: side * (isRound ? 0.5 : 0.24) }
    return (
      <View style={[middle, { width: size, height: size }]}>
        <View style={[middle, field, { backgroundColor: `${color}22` }]}>
          <Glyph size={side * (isRound ? 0.56 : 0.66)} color={color} />
        </View>
      </View>
    )
  }
const middle = { alignItems: 'center', justifyContent: 'center' } as const

/** Pictures of what starts a scene and of what it does, by kind. */
export const SCENE_ICONS = {
  SCENE_CLICK_CONDITION: sign(Pointer, 'green'),
  NFC_TASK_ICON: sign(Nfc, 'indigo'),
  SCENE_TIMER_CONDITION: sign(Clock, 'blue'),
  SCENE_SUN_CONDITION: sign(Sunrise, 'amber'),
  SUNSET: sign(Sunset, 'amber'),
  DEVICE: sign(PlugZap, 'green'),
  SCENE_TASK_ICON: sign(WandSparkles, 'violet'),
  AUTOMATION: sign(Workflow, 'blue'),
  DELAY_TASK_ICON: sign(Hourglass, 'grey'),
  NOTIFY_TASK_ICON: sign(Bell, 'coral'),
  UNKNOWN: sign(CircleQuestionMark, 'grey'),
} satisfies Record<string, Picture>

/** The drawings that `lightPicture` has made. */
const lit = new WeakMap<DevicePicture, Drawing>()
/** Draws a device as on and online, as scenes show it whatever its present state. */
export function lightPicture(Device: DevicePicture): Drawing {
  if (!lit.has(Device)) lit.set(Device, ({ size }) => <Device size={size} on online />)
  return lit.get(Device)!
}
export const getThingIcon = (thing?: Thing): Picture =>
  lightPicture(thing?.template ? getDeviceIcon(thing.tags?.deviceIconType || 'default', thing.icon) : PlugPicture)

/** The pictures of tap scenes, each in a colour of its own. */
const tapGlyphs = [
  [Sun, 'amber'],
  [MoonStar, 'indigo'],
  [House, 'green'],
  [DoorOpen, 'blue'],
  [Lamp, 'amber'],
  [Tv, 'violet'],
  [Coffee, 'coral'],
  [CookingPot, 'coral'],
  [BookOpen, 'green'],
  [PartyPopper, 'rose'],
  [Bed, 'indigo'],
  [Leaf, 'green'],
] as const
const tapIcons = tapGlyphs.map(([glyph, tone]) => ({ icon: sign(glyph, tone, true), glyph }))
/** The pictures to choose from for a tap scene. The scene stores an index in this list, so its order is fixed. */
export const getIconArray = (): { icon: Picture; glyph: typeof Sun }[] => tapIcons
