import { I18n, type TextKey } from '../../../core/texts/I18n'
import type { SceneLook, Transition } from '../shared/lightScenes'

/** The groups in which the page lists the modes. */
export type ModeKind = 'normal' | 'rgb' | 'diy'
interface Mode extends Required<Omit<SceneLook, 'icon' | 'speed'>> {
  title: TextKey
  mode: number
  /** The text above the speed slider; modes without one have a fixed speed. */
  speedDesc?: TextKey
}
/** A mode as its page shows it. */
export interface ModeEntry extends Omit<Mode, 'title' | 'speedDesc'> {
  title: string
  /** Whether the user can set its speed. */
  isEdit?: boolean
  speedDesc?: string
}

const rainbow = ['#FF4D5E', '#FFC93F', '#3BCFA0', '#4D7CFF', '#C255E2']
const primary = ['#FF2A2A', '#1FD04B', '#2A5BFF']
const ownColors = ['#FF7A45', '#FF3D9A', '#7A5CFF']
const createMode = (
  number: number,
  title: TextKey,
  colors: readonly string[],
  transition: Transition,
  speedDesc?: TextKey,
): Mode => ({ mode: number, title, colors, transition, ...(speedDesc && { speedDesc }) })

const colorSpeed = 'MUSIC_LIGHT_BRIGHT_DIY_COLOR_DESC'
const flashSpeed = 'MUSIC_LIGHT_BRIGHT_DIY_COLOR_STROBE_DESC'
const modes: Record<ModeKind, readonly Mode[]> = {
  normal: [
    createMode(1, 'COLORFUL', rainbow, 'steady'),
    createMode(2, 'COLORFUL_JIANBIAN', rainbow, 'gradual'),
    createMode(3, 'COLORFUL_TIAOBIAN', rainbow, 'jump'),
  ],
  rgb: [
    createMode(11, 'RGB_PINSHAN', primary, 'jump'),
    createMode(8, 'RGB_JIANBIAN', primary, 'gradual'),
    createMode(9, 'RGB_LIUGUANG', primary, 'gradual'),
    createMode(10, 'RGB_TIAOBIAN', primary, 'jump'),
  ],
  diy: [
    createMode(4, 'BELT_DIY_JIANBIAN', ownColors, 'gradual', colorSpeed),
    createMode(5, 'DIY_LIUGUANG', ownColors, 'gradual', colorSpeed),
    createMode(6, 'DIY_TIAOBIAN', ownColors, 'jump', colorSpeed),
    createMode(7, 'DIY_PINSHAN', ownColors, 'jump', flashSpeed),
  ],
}
const all = Object.values(modes).flat()
export const findMode = (number: number): Mode | undefined => all.find((one) => one.mode === number)

const translate = ({ title, speedDesc, ...rest }: Mode): ModeEntry => ({
  ...rest,
  title: I18n.t(title),
  ...(speedDesc && { isEdit: true, speedDesc: I18n.t(speedDesc) }),
})

/** The modes in one group on the page of the LED strip with music. */
export const getListData = (kind: string): ModeEntry[] => (modes[kind as ModeKind] ?? []).map(translate)

/** The modes in one group for the LED strip without music. It has only three, and a speed for the last two. */
export const getRgbListData = (kind: string): ModeEntry[] =>
  kind === 'normal'
    ? modes.normal.map((one) => translate(one.mode === 1 ? one : { ...one, speedDesc: colorSpeed }))
    : []

const beltWithoutMusic = 33
/** All modes of an LED strip of this type. */
export const getModes = (uiid: number): ModeEntry[] =>
  ['normal', 'rgb', 'diy'].flatMap(uiid === beltWithoutMusic ? getRgbListData : getListData)
