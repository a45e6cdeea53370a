/*
 * Shows the levels of one scene and sends the user's changes to the belt through a drag sender.
 * Each slider reports only its own level, `join` merges the levels, and `toParams` turns them into
 * the belt's parameters. What the sender holds is shown in preference to what the belt reports.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import { pale } from '../../../../core/look/surfaces'
import { useDragSender } from '../../../../things/kits/pacer/DragSender'
import type { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'
import { getPace } from '../../linked/getPace'
import { LevelSlider } from '../../shared/LevelSlider'

/**
 * A field is missing if its slider hasn't been moved.
 */
interface Tempo {
  speed?: number
  bright?: number
}
interface Props {
  belt: RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL
  mode: number
  hasBright?: boolean
}

const defaultLevel = 50

/** Sliders for the speed and brightness of an LED strip's scene. They work only while this scene is running. */
export const TempoSliders = observer(function TempoSliders({ belt, mode, hasBright }: Props) {
  const styles = tempoStyles.use()
  const { thing } = belt
  const drag = useDragSender<Tempo>({
    thing,
    pace: getPace(thing),
    // There are no degrees: a step from 40 to 41 is as far as one from 0 to 100.
    distance: (from, to) => (from.speed === to.speed && from.bright === to.bright ? 0 : Infinity),
    // Later levels win and others stay: speed 40, then brightness 70, gives both.
    join: (before, next) => ({ ...before, ...next }),
    toParams: ({ speed, bright }) => ({
      ...belt.getCurrentSceneModeParams(speed, mode),
      ...belt.getCurrentSceneModeBrightParams(bright, mode),
    }),
  })
  const isRunning = belt.isOn() && belt.mode === mode
  const change = (tempo: Tempo, isLast: boolean) => drag[isLast ? 'end' : 'move'](tempo)
  // With speed 30 from the belt and brightness 70 held, the sliders show 30 and 70; a level that
  // neither has is 50.
  const { speed = defaultLevel, bright = defaultLevel } = {
    ...belt.getCurrentSpeedAndIndexByMode(mode),
    ...drag.held,
  }
  return (
    <View style={[styles.sliders, !isRunning && styles.resting]}>
      <LevelSlider
        label="CHANGE_SPEED"
        value={speed}
        disabled={!isRunning}
        onChange={(next, isLast) => change({ speed: next }, isLast)}
      />
      {hasBright && (
        <LevelSlider
          label="BRIGHTNESS"
          value={bright}
          disabled={!isRunning}
          onChange={(next, isLast) => change({ bright: next }, isLast)}
        />
      )}
    </View>
  )
})

const tempoStyles = createStyles(() => ({
  sliders: { gap: HorizontalSize(16) },
  /** Shown while the scene isn't running. */
  resting: pale,
}))
