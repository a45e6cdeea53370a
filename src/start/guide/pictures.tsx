/*
 * Draws the pictures of both guides as SVG scenes. Each large picture builds a background and a
 * front layer and passes them to `Landscape`, which gets the wanted width as its size. Tones and
 * theme colours come from hooks, so the drawings follow the colour scheme, while words are looked
 * up during the render. In right-to-left languages the positions that carry an order or a side are
 * mirrored by hand. The hills for the bottom of a page come from a factory that is called once per
 * colour, outside rendering.
 */
import Svg, { Circle, Defs, G, LinearGradient, Path, Rect, Stop, Text } from 'react-native-svg'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import type { AppLanguage } from '../../core/texts/getCountryByCode'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { lookUp } from '../../core/util/outside'
import { House, Orb, Tree } from '../../ui/drawings/parts'
import { useTones } from '../../ui/drawings/tones'
import { Land, Landscape, Meadow } from '../../ui/drawings/Vignette'

/* The drawings of the introduction, with words in the user's language. */

export type Picture = (props: { width: number; height?: number }) => React.JSX.Element

const font = 'Inter Variable, Inter, Helvetica Neue, Arial, sans-serif'

/** A word in a drawing, placed by its middle, so that it is at the same place in right-to-left languages. */
const Word = ({
  x,
  y,
  size = 7,
  fill,
  children,
}: {
  /**
   * The horizontal middle of the word, not its start.
   */
  x: number
  /**
   * The baseline of the letters, so a word that should look centred in a box needs a value a
   * little below the box's middle.
   */
  y: number
  size?: number
  fill: string
  children: string
}) => (
  <Text x={x} y={y} fontSize={size} fontWeight="600" fontFamily={font} fill={fill} textAnchor="middle">
    {children}
  </Text>
)

/**
 * Calls a hook, so it may only be used while a component renders, and not behind a condition.
 */
const useColors = () => getThemeColor(useQXColorScheme())

/** Font size for words that each have room for this many letters. It follows the longest, so that they look alike. */
const getFontSize = (words: readonly string[], letters: number) =>
  Math.min(7, ...words.map((word) => (7 * letters) / (word.length + (word.match(/[mw]/gi)?.length ?? 0) / 2)))

interface ChipProps {
  x: number
  y: number
  /**
   * If left out, the light is off and gets the border colour.
   */
  on?: boolean
  /**
   * Also the React key of the chip, so the words within one picture must differ.
   */
  word: string
}
/** Labels with a light that is on or off. The light is at the left, in right-to-left languages at the right. */
function Chips({ chips }: { chips: readonly ChipProps[] }) {
  const { t } = useTones()
  const { textColor, DialogBackColor, borderColor } = useColors()
  // The chip is 66 wide, and the mirrored places are measured from its other edge: 66 - 11.5 =
  // 54.5 for the light and 66 - 39 = 27 for the word.
  const isRTL = I18n.isRTL()
  // The words are measured together, so one long word makes all chips smaller. With room for 10
  // letters, "Living room" counts as 11 letters and a half for its wide m, which gives 70 / 11.5,
  // about 6.1. Shorter words don't go above 7.
  const words = chips.map(({ word }) => word)
  return chips.map(({ x, y, on, word }) => (
    <G key={word} x={x} y={y}>
      <Rect width={66} height={22} rx={11} fill={DialogBackColor} stroke={borderColor} strokeWidth={0.6} />
      <Circle cx={isRTL ? 54.5 : 11.5} cy={11} r={5} fill={on ? t.lamp : borderColor} />
      <Word x={isRTL ? 27 : 39} y={13.6} size={getFontSize(words, 10)} fill={textColor}>
        {word}
      </Word>
    </G>
  ))
}

/**
 * The house and trees lie behind, the chips with room names in front. The hall's chip has no `on`,
 * so the picture shows lights in both states.
 */
const Control: Picture = ({ width }) => {
  const { t } = useTones()
  const behind = (
    <>
      <Orb t={t} x={134} y={62} r={16} />
      <Land t={t} />
      <Tree t={t} x={46} y={146} r={9} isFar />
      <House t={t} x={56} y={150} scale={0.78} />
      <Tree t={t} x={164} y={152} r={10} />
      <Meadow t={t} />
    </>
  )
  const chips = [
    { x: 2, y: 62, on: true, word: I18n.t('ROOM_LIVING') },
    { x: 132, y: 92, on: true, word: I18n.t('ROOM_KITCHEN') },
    { x: 14, y: 160, word: I18n.t('ROOM_HALL') },
  ]
  return <Landscape size={width} behind={behind} front={<Chips chips={chips} />} />
}

/** One of three cards for the scenes of a day: at home (sun), away (dark house) and asleep (moon). */
function SceneCard({ index, place, words }: { index: number; place: number; words: readonly string[] }) {
  // `index` chooses the drawing and the word, `place` only the column. Columns start at 14, 73 and
  // 132, which leaves gaps of 5 between cards of 54. The card with index 1 stands 12 higher; it is
  // in the middle in both reading directions.
  const { t } = useTones()
  const { textColor, DialogBackColor, borderColor } = useColors()
  return (
    <G x={14 + place * 59} y={index === 1 ? 58 : 70}>
      <Rect width={54} height={72} rx={12} fill={DialogBackColor} stroke={borderColor} strokeWidth={0.6} />
      {index === 0 && <Circle cx={27} cy={28} r={11} fill={t.lamp} />}
      {index === 1 && <House t={t} x={11} y={38} scale={0.26} isLit={false} />}
      {index === 2 && <Path d="M31 17A12 12 0 1 0 38 33A10 10 0 0 1 31 17Z" fill={t.roof} />}
      <Word x={27} y={58} size={getFontSize(words, 12)} fill={textColor}>
        {words[index]!}
      </Word>
    </G>
  )
}

/**
 * The order is fixed by `SceneCard`, which draws the sun, the house and the moon for 0, 1 and 2.
 * Another order here would put words under the wrong drawings.
 */
const modes: readonly TextKey[] = ['AT_HOME_MODE', 'LEAVE_HOME_MODE', 'SLEEPING_MODE']
const Scenes: Picture = ({ width }) => {
  const { t } = useTones()
  const behind = (
    <>
      <Orb t={t} x={100} y={50} r={14} rings={[2.6, 1.7]} />
      <Land t={t} />
      <Tree t={t} x={62} y={166} r={8} isFar />
      <Meadow t={t} />
    </>
  )
  // All three words go to each card, so that the cards agree on one font size.
  const words = modes.map((mode) => I18n.t(mode))
  // Right-to-left languages get the cards in reverse: index 0 goes to place 2, while the middle
  // card stays.
  const front = modes.map((mode, index) => (
    <SceneCard key={mode} index={index} place={I18n.isRTL() ? 2 - index : index} words={words} />
  ))
  return <Landscape size={width} behind={behind} front={front} />
}

const Timers: Picture = ({ width }) => {
  const { t } = useTones()
  // `as const` keeps `round` a literal type; as a plain string it wouldn't fit the cap property of
  // `Path`.
  const hand = { fill: 'none', stroke: t.orbInk, strokeLinecap: 'round' } as const
  // The orb serves as a clock face around the point 100, 78. One short stroke is drawn above that
  // point and turned by quarters to make four marks. The path of the hands runs from the top to
  // the centre and on to the lower left, which reads eight o'clock.
  const behind = (
    <>
      <Orb t={t} x={100} y={78} r={36} rings={[1.9, 1.45]} />
      {[0, 90, 180, 270].map((angle) => (
        <G key={angle} x={100} y={78} rotation={angle}>
          <Path d="M0-29V-25" {...hand} strokeWidth={3} />
        </G>
      ))}
      <Path d="M100 60V78L88 85" {...hand} strokeLinejoin="round" strokeWidth={4} />
      <Land t={t} />
      <House t={t} x={34} y={150} scale={0.42} />
      <Tree t={t} x={146} y={150} r={9} />
      <Meadow t={t} />
    </>
  )
  // The two times are fixed text and the same in every language; only the third word is
  // translated. That chip starts at 67 and is 66 wide, so its middle is at 100, below the clock.
  const chips = [
    { x: 2, y: 44, on: true, word: '7:00' },
    { x: 132, y: 92, word: '23:00' },
    { x: 67, y: 162, on: true, word: I18n.t('EVERY_DAY') },
  ]
  return <Landscape size={width} behind={behind} front={<Chips chips={chips} />} />
}

/** Names in the picture of a shared home. */
const people = {
  zh: ['妈妈', '爸爸', '小宝'],
  'zh-Hant': ['媽媽', '爸爸', '小寶'],
  ar: ['مايا', 'سامي', 'نور'],
} satisfies Partial<Record<AppLanguage, readonly string[]>>
const Sharing: Picture = ({ width }) => {
  const { t } = useTones()
  const { DialogBackColor } = useColors()
  const behind = (
    <>
      <Orb t={t} x={64} y={60} r={15} />
      <Land t={t} />
      <House t={t} x={52} y={146} scale={0.8} />
      <Tree t={t} x={160} y={150} r={11} isFar />
      <Meadow t={t} />
    </>
  )
  // Languages without an entry of their own get the Latin names. Names are also React keys, so
  // they must differ within a list.
  const names = lookUp<readonly string[]>(people, I18n.getCurrentLang()) ?? ['Mia', 'Leo', 'Ana']
  // The circles stand at 54, 100 and 146, with the middle one 8 lower. The distance of 46 is more
  // than their diameter of 34, so they don't touch.
  const front = names.map((name, index) => (
    <G key={name} x={54 + index * 46} y={index === 1 ? 172 : 164}>
      <Circle r={17} fill={t.roof} stroke={DialogBackColor} strokeWidth={3} />
      <Word x={0} y={2.6} fill="#FFFFFF">
        {name}
      </Word>
    </G>
  ))
  return <Landscape size={width} behind={behind} front={front} />
}

/**
 * Used by position: the short guide picks entries 0, 1 and 3, and the introduction pairs each
 * entry with the page of the same index. A change of order changes both.
 */
export const centerImages: readonly Picture[] = [Control, Scenes, Timers, Sharing]

/**
 * Both guides make their hills in this tone. Without a given height the hills take 0.3 of the
 * width, so 390 gives 117, and the drawing is stretched to fit rather than kept in proportion.
 */
export const brandGreen = '#0D7A63'
/** Makes the soft hills at the bottom of a page, in this colour. */
export const bottomImage =
  (tone: string): Picture =>
  ({ width, height = width * 0.3 }) => (
    <Svg width={width} height={height} viewBox="0 0 375 110" preserveAspectRatio="none" aria-hidden>
      <Defs>
        <LinearGradient id={`horizon${tone}`} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={tone} stopOpacity={0.22} />
          <Stop offset="1" stopColor={tone} stopOpacity={0} />
        </LinearGradient>
      </Defs>
      <Path d="M0 46 C70 6 130 10 200 40 S320 78 375 34 V110 H0 Z" fill={`url(#horizon${tone})`} />
    </Svg>
  )
