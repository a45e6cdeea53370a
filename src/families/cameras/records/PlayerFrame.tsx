/*
 * Draws the frame around a recording's picture: the stage, the play button, the slider with its
 * two times, and a panel of tool buttons. It doesn't play anything itself: phase, position and
 * length come in as props, and presses and seeks go back out through the callbacks. In full screen
 * the slider line moves onto the picture and the panel below is not rendered.
 */
import type { ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { twoDigits } from '../../../core/util/digits'
import { Pause, Play } from '../../../ui/icons'
import { TrackSlider } from '../../../ui/sliders/TrackSlider'
import { useHeld } from '../../../ui/sliders/useHeld'
import { LtrView } from '../../../ui/small/LtrView'
import { QXText } from '../../../ui/text/QXText'
import { Ring } from '../../../ui/touch/marks'
import type { Drawing } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { ToolButton } from '../shared/ToolButtons'
import { type StageButton, type StagePhase, VideoStage } from '../shared/VideoStage'

/** A button of the player. */
export interface PlayerTool {
  name: string
  icon: Drawing
  /** A short word in place of the icon. */
  word?: string
  /**
   * While this is set, a ring replaces the icon or word and a press does nothing.
   */
  busy?: boolean
  disabled?: boolean
  onPress(): unknown
}

function Tool({ name, icon: Icon, word, busy, disabled, onPress }: PlayerTool) {
  const styles = frameStyles.use()
  // The icon and the ring take their colour as a prop and not as a style, so it is read out of the
  // themed style here.
  const color = styles.tone.color as string
  // A word wins over the icon when both are given. An empty word falls back to the icon.
  const mark = word ? (
    <QXText role="value" digits style={styles.tone}>
      {word}
    </QXText>
  ) : (
    <Icon size={22} color={color} strokeWidth={1.8} />
  )
  // A busy button is not disabled: the touchable still receives the press, and the handler drops
  // it. Only `disabled` is passed on to the touchable.
  return (
    <QXTouchableOpacity
      accessibilityLabel={name}
      aria-busy={busy}
      disabled={disabled}
      timeOutInterval={-1}
      onPress={() => !busy && onPress()}
      style={styles.tool}
    >
      {busy ? <Ring size={20} color={color} /> : mark}
    </QXTouchableOpacity>
  )
}

/** Writes seconds as "01:05". */
const writeClip = (seconds: number) => `${twoDigits(Math.floor(seconds / 60))}:${twoDigits(Math.floor(seconds % 60))}`

interface Props {
  /**
   * Decides what the controls allow: "playing" turns the button into pause, "waiting" makes it
   * busy, "prompt" disables it, and the slider can be moved only in "playing" and "resting".
   */
  phase: StagePhase
  prompt?: string
  buttons?: readonly StageButton[]
  /** The recording's still picture is shown. */
  hasCover?: boolean
  /** The picture. */
  children: ReactNode
  /** Plays or pauses. */
  onToggle(): unknown
  /** The player is still carrying out the last `onToggle`. */
  isToggling?: boolean
  /** The position in the recording, in whole seconds. */
  place: number
  /** In seconds. */
  length: number
  onSeek(seconds: number): unknown
  /** Buttons for the previous and the next recording, beside the pause button. */
  sides?: readonly [before: PlayerTool, after: PlayerTool]
  tools?: readonly PlayerTool[]
  isFull?: boolean
  onLeaveFull?(): void
}

/** The frame of every player for recordings: picture, slider, tools. */
export function PlayerFrame(props: Props) {
  const { phase, prompt, buttons, hasCover, children, onToggle, place, onSeek, sides, tools = [] } = props
  const { isFull, onLeaveFull } = props
  const styles = frameStyles.use()
  const isPlaying = phase === 'playing'
  // Whole seconds, and at least 1, so that the slider's maximum stays above its minimum of 0 when
  // the length is 0. A length of 64.6 becomes 65 and is written as "01:05"; a length of 0 becomes
  // 1.
  const length = Math.max(1, Math.round(props.length))
  // The position is capped at the length, as rounding can put the last second beyond it: place 66
  // with length 65 gives 65. The slider and the time on its left both use the result, so they show
  // the same number.
  const held = useHeld(Math.min(place, length), onSeek)
  // One description for the play button wherever it stands: floating on the picture, at the start
  // of the slider line, or between the two side buttons.
  const toggle: PlayerTool = {
    name: I18n.t(isPlaying ? 'CAMERA_PAUSE' : 'CAMERA_PLAY'),
    icon: isPlaying ? Pause : Play,
    busy: phase === 'waiting' || props.isToggling,
    disabled: phase === 'prompt',
    onPress: onToggle,
  }
  // `light` has to come after `time`, because the later style wins: it turns the times white on
  // the dark strip in full screen.
  const timeStyle = [styles.time, isFull && styles.light]
  // Built once and placed either on the picture or in the panel, depending on `isFull`, so both
  // layouts keep the same slider behaviour.
  const line = (
    <>
      <QXText role="small" digits style={timeStyle}>
        {writeClip(held.value)}
      </QXText>
      <TrackSlider
        {...held}
        min={0}
        max={length}
        touchEnable={phase === 'playing' || phase === 'resting'}
        accessibilityLabel={I18n.t('CAMERA_SEEK')}
        describe={writeClip}
        style={styles.slider}
      />
      <QXText role="small" digits style={timeStyle}>
        {writeClip(length)}
      </QXText>
    </>
  )
  // Without `sides` the play button starts the slider line; with them it stands between the two in
  // the row below. There the groups grow by their number of buttons: two sides plus play give 3,
  // so with two tools the free space is split 3 to 2.
  return (
    <>
      <VideoStage
        {...{ phase, prompt, buttons, hasCover, isFull, onLeaveFull }}
        waitText={I18n.t('CAMERA_LOADING')}
        onPlay={onToggle}
        tools={
          <>
            <ToolButton {...toggle} isFloating />
            {isFull && <LtrView style={[styles.line, styles.floating]}>{line}</LtrView>}
          </>
        }
      >
        {children}
      </VideoStage>
      {!isFull && (
        <View style={styles.panel}>
          <LtrView style={[styles.line, styles.inPanel]}>
            {!sides && <Tool {...toggle} />}
            {line}
          </LtrView>
          <View style={styles.tools}>
            {sides && (
              <LtrView style={[styles.tools, { flexGrow: sides.length + 1 }]}>
                <Tool {...sides[0]} />
                <Tool {...toggle} />
                <Tool {...sides[1]} />
              </LtrView>
            )}
            <View style={[styles.tools, { flexGrow: tools.length }]}>
              {tools.map((tool, place) => (
                <Tool key={place} {...tool} />
              ))}
            </View>
          </View>
        </View>
      )}
    </>
  )
}

const frameStyles = createStyles((colors) => ({
  panel: { paddingHorizontal: HorizontalSize(8), backgroundColor: colors.itemBackgroundColor },
  line: { flexDirection: 'row', alignItems: 'center' },
  inPanel: { paddingHorizontal: HorizontalSize(16) },
  /** Lies on the picture, so that it looks the same in light and dark. */
  floating: {
    flexShrink: 1,
    width: 480,
    paddingHorizontal: HorizontalSize(16),
    borderRadius: radius.round,
    backgroundColor: 'rgba(16,19,23,0.55)',
  },
  light: { color: 'white' },
  slider: { flex: 1 },
  time: { minWidth: 40, textAlign: 'center', color: colors.descColor },
  tools: { flexDirection: 'row', justifyContent: 'space-around' },
  tool: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  tone: { color: colors.textColor },
}))
