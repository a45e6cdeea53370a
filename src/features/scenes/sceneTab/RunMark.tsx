import { useEffect } from 'react'
import { ActivityIndicator, Animated, StyleSheet, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { Check, X } from '../../../ui/icons'
import { announce } from '../../../ui/toasts/announce'
import type { RunState } from './useRun'

const texts = { running: 'SCENE_RUNS', success: 'SCENE_RAN', fail: 'encrypt_password_open_fail' } as const

interface Props {
  outcome?: RunState
  opacity: Animated.Value
  /** Size of the mark that shows how the run has ended. */
  size: number
  /** Where the card has the scene's picture: a turning ring covers it while the scene runs. */
  picture: { top: number; start: number; size: number }
}

/** Covers a scene's card to show that the scene is running, has run, or couldn't run. */
export function RunMark({ outcome, opacity, size, picture }: Props) {
  const styles = markStyles.use()
  useEffect(() => {
    if (outcome) announce(I18n.t(texts[outcome]))
  }, [outcome])
  if (!outcome) return null
  if (outcome === 'running') {
    const { size: side, ...place } = picture
    return (
      <Animated.View
        accessibilityRole="alert"
        accessibilityLiveRegion="polite"
        accessibilityLabel={I18n.t(texts.running)}
        style={[styles.mark, styles.ring, place, { width: side, height: side, opacity }]}
      >
        <ActivityIndicator size={side * 0.6} color={styles.sign.color} />
      </Animated.View>
    )
  }
  const [Mark, sign] = outcome === 'success' ? [Check, styles.sign] : [X, styles.failedSign]
  const disc = { width: size, height: size }
  return (
    <Animated.View style={[styles.cover, { opacity }]}>
      <View style={styles.veil} />
      <View
        accessibilityRole="alert"
        accessibilityLiveRegion="polite"
        accessibilityLabel={I18n.t(texts[outcome])}
        style={[styles.mark, disc, outcome === 'fail' && styles.failed]}
      >
        <Mark size={size * 0.56} strokeWidth={2.5} color={sign.color} />
      </View>
    </Animated.View>
  )
}

const markStyles = createStyles((colors) => ({
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  /** The mark stands over the card's words. */
  veil: { ...StyleSheet.absoluteFill, opacity: 0.92, backgroundColor: colors.cardOnlineBackgroundColor },
  mark: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.buttonBackgroundColor,
  },
  ring: { position: 'absolute' },
  failed: { backgroundColor: colors.errorTextColor },
  sign: { color: colors.buttonTitleColor },
  failedSign: { color: colors.cardOnlineBackgroundColor }, // the red is pale in dark
}))
