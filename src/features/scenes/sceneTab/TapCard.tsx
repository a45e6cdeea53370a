/*
 * Draws a tap scene as a card and plays its run on top. A press starts the wave animation and the
 * run together; `useRun` then supplies the outcome and opacity that `RunMark` shows over the
 * card's picture. The icon is a second target that opens the editor, and it has no handler when
 * `mayEdit` says no.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Animated, StyleSheet, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation } from '../../../core/module'
import { nameHomeOf } from '../../../things/model/HomeStore'
import { SceneType } from '../../../things/scenes/sceneContract'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { QXManualSceneCard } from '../../../ui/cards/QXManualSceneCard'
import { nativeDriver } from '../../../ui/small/nativeDriver'
import { cardBackgrounds } from './cardBackgrounds'
import { mayEdit, openScene } from './openScene'
import { RunMark } from './RunMark'
import { type RunEnd, useRun } from './useRun'

interface Props {
  scene: SceneEntity
  /** The card's place in the list, which decides its background. */
  index: number
  navigation: ScreenNavigation
  /** Returns true if the scene can't be changed here, after a toast that says why. */
  refuse?(scene: SceneEntity): boolean
  onEnd?: RunEnd
}

/** The card of a tap scene. A press runs it: a wave goes over the card, then a mark says how it ended. */
export const TapCard = observer(function TapCard({ scene, index, navigation, refuse, onEnd }: Props) {
  const styles = cardStyles.use()
  const { run, outcome, opacity } = useRun(scene, onEnd)
  // Starts at 1, the end of the wave, where its opacity is 0, so nothing shows before the first
  // press.
  const [wave] = useState(() => new Animated.Value(1))
  const press = () => {
    // Back to the start, so that a second press during a wave begins it anew.
    wave.setValue(0)
    Animated.timing(wave, { toValue: 1, duration: 600, useNativeDriver: nativeDriver }).start()
    // Not awaited: the wave takes its 600 ms however long the scene runs.
    void run()
  }
  const scale = wave.interpolate({ inputRange: [0, 1], outputRange: [0.1, 1] })
  // Brightest at 0.3 and invisible at both ends: at 0.15 the opacity is 0.08 and the scale 0.235;
  // at 1 the wave has full size but is gone.
  const fading = wave.interpolate({ inputRange: [0, 0.3, 1], outputRange: [0, 0.16, 0] })
  return (
    <View style={styles.cell}>
      <QXManualSceneCard
        text={scene.name}
        bottomText={nameHomeOf(scene.familyid, scene.familyName)}
        leftIcon={scene.getNormalIcon()}
        backgroundImage={cardBackgrounds[index % cardBackgrounds.length]}
        onPress={press}
        onIconPress={
          mayEdit(scene, refuse) ? () => void openScene(navigation, scene, SceneType.Manual, refuse) : undefined
        }
        style={styles.card}
      />
      <View style={styles.cover}>
        <Animated.View style={[styles.wave, { opacity: fading, transform: [{ scale }] }]} />
        <RunMark outcome={outcome} opacity={opacity} size={50} picture={picturePlace()} />
      </View>
    </View>
  )
})

/** Covers the card's own picture, with one point more on each side. */
const picturePlace = () => ({
  top: VerticalSize(24) - 1,
  start: HorizontalSize(24) - 1,
  size: HorizontalSize(56) + 2,
})

const cardStyles = createStyles((colors) => {
  // The wave is far larger than the card's minimum height, so that it can sweep over the card from
  // its centre; `overflow: 'hidden'` on the cover clips it to the rounded corners.
  const waveSize = HorizontalSize(680)
  // Lies over the whole card, so the cover needs `pointerEvents: 'none'` to let presses through to
  // the card and its icon.
  const cover = { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' } as const
  return {
    cell: { flex: 1, minHeight: HorizontalSize(255) },
    card: { marginTop: 0 },
    cover: { ...cover, borderRadius: radius.card, overflow: 'hidden', pointerEvents: 'none' },
    wave: {
      position: 'absolute',
      width: waveSize,
      height: waveSize,
      borderRadius: waveSize / 2,
      backgroundColor: colors.highLightTextColor,
    },
  }
})
