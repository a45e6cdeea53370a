import { type ReactNode, useEffect, useRef, useState } from 'react'
import { ActivityIndicator, Animated, type GestureResponderEvent, StyleSheet, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { Minimize, Play } from '../../../ui/icons'
import { useFade } from '../../../ui/small/useFade'
import { useScreenOn } from '../../../ui/small/useScreenOn'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { useScreenReader } from '../../../ui/touch/useScreenReader'
import { type Direction, readSwipe } from './directions'

/** The controls on the picture fade after this time. */
const fadeAfter = 3000

/** A button below the text that says why there is no picture. */
export interface StageButton {
  name: string
  onPress(): void
}
/** `prompt`: a text says why there is no picture. `resting`: the picture is paused, with a button to play it. */
export type StagePhase = 'waiting' | 'playing' | 'prompt' | 'resting'
interface Props {
  phase: StagePhase
  /** The picture itself; absent until there can be one. */
  children?: ReactNode
  /** There is a still picture, which stays visible while the video loads or is paused. */
  hasCover?: boolean
  /** Shown while the picture loads. */
  waitText?: string
  /** Why there is no picture, and buttons that help. */
  prompt?: string
  buttons?: readonly StageButton[]
  /** Plays a paused picture. */
  onPlay?(): void
  /** Short texts on the picture, which fade. */
  texts?: readonly (string | undefined | false)[]
  /** Buttons on the picture. They appear after a touch and fade with the texts. */
  veil?: ReactNode
  /** Stays on the picture, such as the time of a recording. */
  mark?: ReactNode
  isFull?: boolean
  onLeaveFull?(): void
  /** Tools on the picture in full screen. */
  tools?: ReactNode
  /** Called after a swipe over the picture. */
  onSwipe?(direction: Direction): void
}

/**
 * Shows the controls on the picture for a moment, and again after each touch or change of size, and while the keyboard
 * is used. With a screen reader they stay, as the way out of full screen is among them.
 */
function useAwake(isPlaying: boolean, isFull?: boolean): [isAwake: boolean, wake: () => void] {
  const [touchCount, setTouchCount] = useState(0)
  const reason = `${isPlaying} ${isFull} ${touchCount}`
  const [fadedReason, setFadedReason] = useState<string>()
  useEffect(() => {
    const timer = setTimeout(() => setFadedReason(reason), fadeAfter)
    return () => clearTimeout(timer)
  }, [reason])
  const isRead = useScreenReader()
  return [isRead || fadedReason !== reason, () => setTouchCount((count) => count + 1)]
}

/** Handlers that call `wake` at each touch and `onSwipe` after a swipe. */
function useSwipes(wake: () => void, onSwipe: Props['onSwipe']) {
  const begin = useRef({ x: 0, y: 0 })
  const place = ({ nativeEvent }: GestureResponderEvent) => ({ x: nativeEvent.pageX, y: nativeEvent.pageY })
  return {
    onStartShouldSetResponder: () => true,
    onResponderGrant: (event: GestureResponderEvent) => {
      begin.current = place(event)
      wake()
    },
    onResponderRelease: (event: GestureResponderEvent) => {
      const end = place(event)
      const direction = readSwipe(end.x - begin.current.x, end.y - begin.current.y)
      if (direction) onSwipe?.(direction)
    },
  }
}

/** Says why there is no picture, with buttons that help. */
function Prompt({ prompt, buttons = [] }: Pick<Props, 'prompt' | 'buttons'>) {
  const styles = stageStyles.use()
  return (
    <View style={styles.cover}>
      <QXText role="value" accessibilityRole="alert" style={styles.words}>
        {prompt}
      </QXText>
      <View style={styles.buttons}>
        {buttons.map(({ name, onPress }, place) => (
          <QXTouchableOpacity
            key={name}
            accessibilityLabel={name}
            onPress={onPress}
            style={[styles.button, place === 0 && styles.mainButton]}
          >
            <QXText role="value" style={place === 0 ? styles.mainName : styles.white}>
              {name}
            </QXText>
          </QXTouchableOpacity>
        ))}
      </View>
    </View>
  )
}

/**
 * The area of a camera's picture, live or recorded: 16:9, or full screen. Says that the picture is loading, or why
 * there is none.
 */
export function VideoStage(props: Props) {
  const {
    phase,
    children,
    waitText,
    prompt,
    buttons,
    texts = [],
    veil,
    mark,
    isFull,
    onLeaveFull,
    tools,
    onSwipe,
  } = props
  const styles = stageStyles.use()
  const isPlaying = phase === 'playing'
  useScreenOn(isPlaying && (!!props.texts || !!onLeaveFull)) // a small picture among other things doesn't keep the screen on
  const [isAwake, wake] = useAwake(isPlaying, isFull)
  const opacity = useFade(isAwake)
  const words = texts.filter((word) => !!word)
  return (
    <View style={[styles.stage, isFull && styles.full]} {...useSwipes(wake, onSwipe)}>
      <View style={styles.picture}>{children}</View>
      {phase === 'waiting' && (
        <View
          style={[styles.cover, props.hasCover && styles.dimmed]}
          accessible
          accessibilityRole="progressbar"
          accessibilityLabel={waitText}
          aria-busy
        >
          <ActivityIndicator size="large" color="white" />
          <QXText role="value" style={styles.white}>
            {waitText}
          </QXText>
        </View>
      )}
      {phase === 'prompt' && <Prompt {...{ prompt, buttons }} />}
      {phase === 'resting' && (
        <View style={[styles.cover, props.hasCover && styles.clear]}>
          <QXTouchableOpacity
            accessibilityLabel={I18n.t('CAMERA_PLAY')}
            onPress={props.onPlay}
            style={[styles.play, props.hasCover && styles.playOnPicture]}
          >
            <Play size={32} color="white" fill="white" />
          </QXTouchableOpacity>
        </View>
      )}
      {isPlaying && words.length > 0 && (
        <Animated.View style={[styles.line, { opacity }]}>
          {words.map((word, place) => (
            <QXText key={place} role="small" digits style={styles.white}>
              {word}
            </QXText>
          ))}
        </Animated.View>
      )}
      {isPlaying && !isFull && veil && (
        <Animated.View onFocus={wake} style={[styles.veil, { opacity }, !isAwake && styles.resting]}>
          {veil}
        </Animated.View>
      )}
      {mark && <View style={styles.mark}>{mark}</View>}
      {isFull && (
        <Animated.View onFocus={wake} style={[styles.tools, { opacity }, !isAwake && styles.resting]}>
          {tools}
          <QXTouchableOpacity
            accessibilityLabel={I18n.t('CAMERA_LEAVE_FULL_SCREEN')}
            onPress={onLeaveFull}
            style={styles.leave}
          >
            <Minimize size={24} color="white" />
          </QXTouchableOpacity>
        </Animated.View>
      )}
    </View>
  )
}

const stageStyles = createStyles(() => ({
  stage: { width: '100%', aspectRatio: 16 / 9, overflow: 'hidden', backgroundColor: '#101317' },
  full: { flex: 1, aspectRatio: undefined },
  picture: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  cover: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(24),
    paddingHorizontal: HorizontalSize(60),
    backgroundColor: 'rgba(16,19,23,0.82)',
  },
  clear: { backgroundColor: 'rgba(16,19,23,0.28)' },
  /** Texts must be readable on a white picture. */
  dimmed: { backgroundColor: 'rgba(16,19,23,0.6)' },
  playOnPicture: { backgroundColor: 'rgba(16,19,23,0.55)' },
  play: {
    width: 72,
    height: 72,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: 'rgba(255,255,255,0.18)',
  },
  words: { color: 'white', textAlign: 'center', maxWidth: 360 },
  white: { color: 'white' },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: HorizontalSize(20) },
  button: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: HorizontalSize(40),
    borderRadius: radius.round,
    backgroundColor: 'rgba(255,255,255,0.16)',
  },
  mainButton: { backgroundColor: 'white' },
  mainName: { color: '#101317' },
  line: {
    position: 'absolute',
    bottom: 0,
    start: 0,
    end: 0,
    flexDirection: 'row',
    justifyContent: 'flex-end',
    gap: HorizontalSize(24),
    paddingVertical: HorizontalSize(8),
    paddingHorizontal: HorizontalSize(24),
    backgroundColor: 'rgba(16,19,23,0.6)',
    pointerEvents: 'none',
  },
  veil: {
    ...StyleSheet.absoluteFill,
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'flex-end',
    gap: HorizontalSize(20),
    padding: HorizontalSize(20),
    paddingBottom: HorizontalSize(64), // above the words
    backgroundColor: 'rgba(255,255,255,0.2)',
    pointerEvents: 'box-none',
  },
  /** Keep the left side free: cameras write their time there. */
  mark: { position: 'absolute', top: HorizontalSize(20), right: HorizontalSize(24), pointerEvents: 'none' },
  tools: {
    position: 'absolute',
    bottom: 44,
    start: 0,
    end: 0,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(28),
  },
  resting: { pointerEvents: 'none' },
  leave: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: 'rgba(16,19,23,0.55)',
  },
}))
