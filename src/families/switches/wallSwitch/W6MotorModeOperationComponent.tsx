/*
 * Edits what a timer does on a wall switch in motor mode: the curtain position and the ambient
 * light. PositionControl keeps its own switch and slider state and reports both together. The
 * parent turns that into percentageControl on the shared operation, to which the light row writes
 * its lightSwitch, and then signals the change through submitCallback.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { QXNewSlider } from '../../../ui/sliders/QXNewSlider'
import { QXTouchableItem } from '../../../ui/touch/QXTouchableItem'
import { isPosition, updateAction } from './timerOperations'
import { W6AmbientLightActionItem } from './W6AmbientLightActionItem'

interface PositionProps {
  value: number
  disable: boolean
  valueChanged(value: number, disabled: boolean): void
}
/** How far the curtain opens, if it moves at all. */
function PositionControl({ value, disable, valueChanged }: PositionProps) {
  const styles = controlStyles.use()
  // The switch and the position are kept apart, so turning the control off hides the slider but
  // remembers where it stood. After 40, off and on again, the timer gets 40 once more.
  const [isOff, setOff] = useState(disable)
  const [position, setPosition] = useState(value)
  // Reports the arguments and not the state, which still holds the old values until the next
  // render.
  const change = (next: number, off: boolean) => {
    setPosition(next)
    setOff(off)
    valueChanged(next, off)
  }
  return (
    <View style={styles.card}>
      <QXTouchableItem
        name={I18n.t('W6_CURTAIN_POSITION')}
        iconType="switch"
        iconStateOn={!isOff}
        onPress={(isOn) => change(position, !isOn)}
      />
      {!isOff && (
        <QXNewSlider
          accessibilityLabel={I18n.t('W6_CURTAIN_POSITION')}
          defaultValue={position}
          withPercent
          onSliderConfirm={(next) => change(next, false)}
          containStyle={styles.slider}
        />
      )}
    </View>
  )
}

interface Props {
  operation: { lightSwitch?: string; percentageControl?: number }
  submitCallback?(): void
}

/** Edits a timer of a wall switch that drives a curtain. */
export function W6MotorModeOperationComponent({ operation, submitCallback }: Props) {
  // Turning the position off stores undefined, not 0, because 0 is itself a position to move to.
  // The slider at 60 gives percentageControl 60; switched off, it gives undefined.
  const move = (value: number, disabled: boolean) => {
    updateAction(operation, { percentageControl: disabled ? undefined : value })
    submitCallback?.()
  }
  // The operation's values only seed the controls. Without a position the switch starts off at 0,
  // so turning it on without moving the slider stores 0.
  return (
    <View style={controlStyles.use().list}>
      <PositionControl
        value={operation.percentageControl ?? 0}
        disable={!isPosition(operation.percentageControl)}
        valueChanged={move}
      />
      <W6AmbientLightActionItem operation={operation} submitCallback={submitCallback} />
    </View>
  )
}

const controlStyles = createStyles((colors) => ({
  list: { gap: HorizontalSize(20) },
  card: { backgroundColor: colors.itemBackgroundColor },
  slider: { paddingHorizontal: HorizontalSize(30), paddingBottom: HorizontalSize(30) },
}))
