/*
 * Draws the main page of a motorised device and sends the slider's position to it. The shown
 * position comes from the motor's state object or, without one, from the drive's own reader; a
 * position picked on the slider overrides it in the words and on the slider until `moveTo` has
 * settled. Dragging only changes that local choice, and letting go sends it. The keys go their own
 * way through `MotorButtons`, so they leave the choice untouched. As an observer, the page renders
 * again when observable state that it reads changes.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { useIsLow } from '../../../core/look/useIsLow'
import { I18n } from '../../../core/texts/I18n'
import { Info } from '../../../ui/icons'
import { LiveText } from '../../../ui/text/LiveText'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { useFootLine } from '../../../ui/toasts/useFootLine'
import { DeviceDrawing } from '../../detail/DeviceDrawing'
import { hasBindCamera } from '../../plugins/showsBrandLogo'
import { type Motion, motorOf, moveTo } from './drive'
import { MotorButtons, type MotorProps } from './MotorButtons'
import { MotorPositionSlider } from './MotorPositionSlider'
import { moving, type MovingKind } from './moving'
import { describePlace, toClosed, useGliding, useMotionWord } from './place'

interface Props extends MotorProps {
  /** The device that the motor moves. */
  kind?: MovingKind
  /** Buttons that are disabled now. */
  disabled?: readonly Motion[]
  /** Why the slider can't be used. */
  tip?: string
  /** Makes the slider a button that calls this, while the slider can't be used. */
  onLocked?(): void
  /**
   * Passed to the keys only; a move made with the slider doesn't call it.
   */
  onMoved?(motion: Motion): void
}

/**
 * How far closed the drawing is, in percent, while no position is known. Where 0 is open it is
 * used as it is; where 100 is open it becomes 100 - 40 = 60, which is the same picture.
 */
const halfOpen = 40

/** The page of a motor's device: a drawing of its position, the keys, and the slider. */
export const MotorPanel = observer(function MotorPanel(props: Props) {
  const { thing, drive, kind = 'shutter', disabled, tip, onLocked, onMoved } = props
  const styles = panelStyles.use()
  const isLow = useIsLow()
  const footLine = useFootLine()
  const { place } = drive
  // A drive without `place` can't be sent to a position: `isForward` is then undefined, which
  // counts as 100 being open, and the slider is left out.
  const { isForward } = place ?? {}
  /** The place that the user has chosen, until the motor has answered. */
  const [chosen, choose] = useState<number>()
  const motor = motorOf(thing)
  // A motor with a state object is not read through the drive, even while its `place` is still
  // undefined.
  const reported = motor ? motor.place : place?.read?.(thing)
  // a curtain shows what is chosen at once; a door must not look open before it is
  const drawn =
    (isForward && chosen !== undefined && !tip ? chosen : reported) ?? (isForward ? halfOpen : 100 - halfOpen)
  const closed = useGliding(toClosed(drawn, isForward))
  // False only if there is a tip and a motor that can't trust its percentages. The slider then
  // rests at 50, the middle in either direction, instead of showing a wrong place.
  const knowsPlaces = !tip || !motor || motor.canPercentControl()
  const motion = useMotionWord(thing, drive, reported)
  // a motor that only knows its ends reports nothing in between
  const where = place || reported !== undefined ? describePlace(chosen ?? reported, isForward) : ''
  const isChosen = chosen !== undefined
  // A choice goes before a movement, and a movement before the plain label. Without any report the
  // note is a single space, not a label for a position that isn't known.
  const note = isChosen
    ? I18n.t('rolling_door_as_per_open')
    : motion || (reported === undefined ? ' ' : I18n.t('rolling_door_current_position'))
  const move = async (value: number) => {
    choose(value)
    await moveTo(thing, drive, value)
    // Clears the choice only if it is still the one that was sent. If the user picks 30 and then
    // 70 before the first call has settled, the end of the first finds 70 and leaves it, so the
    // slider doesn't jump back.
    choose((latest) => (latest === value ? undefined : latest))
  }
  return (
    <View style={styles.panel}>
      <View style={[styles.stage, isLow && styles.low]}>
        {!hasBindCamera(thing) && (
          <DeviceDrawing
            thing={thing}
            isOn
            picture={moving[kind]}
            closed={closed}
            size={isLow ? 200 : 400}
            iconSize={isLow ? 200 : 300}
          />
        )}
        <View style={styles.words}>
          {!!(where || motion) && (
            <QXText role="display" digits style={styles.word}>
              {where || motion}
            </QXText>
          )}
          {!!where && <LiveText role="note">{note}</LiveText>}
        </View>
      </View>
      <View {...footLine}>
        <MotorButtons {...{ thing, drive, disabled, onMoved }} isLarge isSideways={kind === 'curtains'} />
      </View>
      {place && (
        <View>
          <MotorPositionSlider
            label={`${thing.name}, ${where}`}
            value={knowsPlaces ? (chosen ?? (motor ? motor.shownValue : reported)) : 50}
            isForward={isForward}
            touchEnable={!tip && !onLocked}
            onSliderChange={choose}
            onSliderCancel={() => choose(undefined)}
            onSliderConfirm={(value) => void move(value)}
          />
          {tip && (
            <View style={styles.tip}>
              <Info size={HorizontalSize(30)} color={styles.tipText.color} />
              <QXText role="note" style={styles.tipText}>
                {tip}
              </QXText>
            </View>
          )}
          {onLocked && (
            <QXTouchableOpacity
              accessibilityLabel={I18n.t('MOTOR_NEED_CALIBRATION')}
              style={styles.cover}
              onPress={onLocked}
            />
          )}
        </View>
      )}
    </View>
  )
})

/**
 * `cover` lies over the whole block of slider and tip, and 12 beyond it above and below. It has to
 * be rendered last there to receive the presses.
 */
const panelStyles = createStyles((colors) => ({
  panel: { flexGrow: 1, gap: HorizontalSize(36) },
  stage: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(30),
    paddingTop: HorizontalSize(24),
  },
  low: { flexDirection: 'row', gap: HorizontalSize(60) },
  words: { alignItems: 'center', gap: HorizontalSize(4) },
  word: { textAlign: 'center' },
  tip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(12),
    marginTop: HorizontalSize(16),
  },
  tipText: { flexShrink: 1, color: colors.tipsTextColor },
  cover: { position: 'absolute', top: -12, bottom: -12, start: 0, end: 0 },
}))
