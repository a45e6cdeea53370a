/*
 * Edits the actions of a timer that aren't about channels, working on the `operation` object that
 * the parent hands in. Each control keeps a copy in React state for drawing, writes a change to
 * the operation through `updateAction`, and then calls `submitCallback` to tell the parent. That
 * order matters, as a parent that reads the operation in the callback should find the new value.
 */
import { useState } from 'react'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { getTimerWord, stay } from '../../../things/kits/channelSwitch/MultiChannelTimerOperation'
import { ChoiceRow } from '../../../things/kits/pickers/ChoiceRow'
import type { Thing } from '../../../things/model/Thing'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { ValueSlider } from '../../../ui/sliders/ValueSlider'
import { knowsEnds } from './drive'
import { isPosition, updateAction } from './timerOperations'

interface LightProps {
  operation: { lightSwitch?: string }
  submitCallback?(value: string): void
}

const words = ['on', 'off', stay] as const

/** Edits what a timer does with the ambient light. */
function W6AmbientLightActionItem({ operation, submitCallback }: LightProps) {
  // The operation is read for the first render only; later changes made to it elsewhere don't move
  // the choice. Without a stored word, `stay` is selected.
  const [value, setValue] = useState(operation.lightSwitch ?? stay)
  const chooseWord = (next: string) => {
    setValue(next)
    updateAction(operation, { lightSwitch: next })
    submitCallback?.(next)
  }
  return (
    <Group>
      <ChoiceRow
        name={I18n.t('W6_AMBIENT_LIGHT')}
        choices={words.map((word) => ({ value: word as string, text: getTimerWord(word) }))}
        value={value}
        onPress={chooseWord}
      />
    </Group>
  )
}

interface PositionProps {
  thing: Thing
  value: number
  disable: boolean
  valueChanged(value: number, disabled: boolean): void
}
/** Edits how far a timer opens the curtain, if it moves it. */
function PositionControl({ thing, value, disable, valueChanged }: PositionProps) {
  const styles = controlStyles.use()
  const [isOff, setOff] = useState(disable)
  const [position, setPosition] = useState(value)
  // Keeps the position even when switched off. At 40, switching off reports `(40, true)` and hides
  // the slider; switching on again reports `(40, false)`, and the slider comes back at 40.
  const changePosition = (next: number, off: boolean) => {
    setPosition(next)
    setOff(off)
    valueChanged(next, off)
  }
  return (
    <Group note={!knowsEnds(thing) && I18n.t('MOTOR_NEED_CALIBRATION')}>
      <Row name={I18n.t('W6_CURTAIN_POSITION')} on={!isOff} onToggle={(isOn) => changePosition(position, !isOn)} />
      {!isOff && (
        <ValueSlider
          accessibilityLabel={I18n.t('W6_CURTAIN_POSITION')}
          defaultValue={position}
          withPercent
          onSliderConfirm={(next) => changePosition(next, false)}
          containStyle={styles.slider}
        />
      )}
    </Group>
  )
}

interface MotorProps {
  thing: Thing
  operation: { lightSwitch?: string; percentageControl?: number }
  submitCallback?(): void
}

/** Edits a timer of a wall switch that drives a curtain. */
function W6MotorModeOperationComponent({ thing, operation, submitCallback }: MotorProps) {
  const submitPosition = (value: number, disabled: boolean) => {
    // Switched off, the position is cleared rather than set to 0, because 0 is itself a position.
    updateAction(operation, { percentageControl: disabled ? undefined : value })
    submitCallback?.()
  }
  return (
    <>
      <PositionControl
        thing={thing}
        value={operation.percentageControl ?? 0}
        disable={!isPosition(operation.percentageControl)}
        valueChanged={submitPosition}
      />
      <W6AmbientLightActionItem operation={operation} submitCallback={submitCallback} />
    </>
  )
}

interface Props {
  thing: Thing
  /**
   * `switches` alone decides which editor appears, not the current work mode of the thing. Any
   * truthy value, even an empty list, gives just the light; without it, the curtain is shown as
   * well.
   */
  operation: { switches?: unknown; lightSwitch?: string; percentageControl?: number }
  submitCallback?(): void
}

/** Edits the part of a timer that isn't about channels: the ambient light, and in motor mode the curtain. */
export const W6OtherActions = ({ thing, operation, submitCallback }: Props) =>
  operation.switches ? (
    <W6AmbientLightActionItem operation={operation} submitCallback={submitCallback} />
  ) : (
    <W6MotorModeOperationComponent thing={thing} operation={operation} submitCallback={submitCallback} />
  )

const controlStyles = createStyles(() => ({
  slider: { padding: HorizontalSize(30) },
}))
