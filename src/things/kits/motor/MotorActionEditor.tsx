import { type ReactNode, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { ChoiceBar } from '../../../ui/page/ChoiceBar'
import { QXText } from '../../../ui/text/QXText'
import { describeMotion, type MotorAction } from './describeMotor'
import type { Motion } from './drive'
import { MotorPositionSlider } from './MotorPositionSlider'
import { describePlace } from './place'

/** Details of the slider for a position. */
export interface PlaceChoice {
  /** 0 is open, as curtains count; doors are open at 100. */
  isForward?: boolean
  /** Why no place can be chosen. */
  tip?: string
}

interface Props {
  value: MotorAction
  motions?: readonly Motion[]
  /** Absent for types that only know their ends. */
  place?: PlaceChoice
  onChange(value: MotorAction): void
  /** Shown below, for another action of the device that can be chosen instead. */
  children?: ReactNode
}

/** Lets the user choose what a timer or a scene does with a motor. */
export function MotorActionEditor({ value, motions = ['close', 'open'], place, onChange, children }: Props) {
  const styles = editorStyles.use()
  const [chosen, setChosen] = useState(value)
  const choose = (next: MotorAction) => {
    setChosen(next)
    onChange(next)
  }
  const where =
    chosen.place === undefined ? I18n.t('rolling_door_as_per_open') : describePlace(chosen.place, place?.isForward)
  return (
    <View style={styles.editor}>
      {motions.length > 0 && (
        <ChoiceBar
          label={I18n.t('TIMER_ACTION')}
          value={chosen.motion}
          choices={motions.map((motion) => ({ value: motion, text: describeMotion(motion) }))}
          onPress={(motion) => choose({ motion })}
        />
      )}
      {place && (
        <View style={styles.place}>
          {(motions.length > 0 || chosen.place !== undefined) && (
            <QXText role="row" digits style={chosen.place === undefined && styles.idle}>
              {where}
            </QXText>
          )}
          <MotorPositionSlider
            label={`${I18n.t('MOTOR_POSITION')}, ${where}`}
            value={chosen.place}
            isForward={place.isForward}
            touchEnable={!place.tip}
            onSliderChange={(next) => setChosen({ place: next })}
            onSliderConfirm={(next) => choose({ place: next })}
          />
          {!!place.tip && <QXText role="note">{place.tip}</QXText>}
        </View>
      )}
      {children}
    </View>
  )
}

const editorStyles = createStyles((colors) => ({
  editor: { gap: HorizontalSize(36) },
  place: { gap: HorizontalSize(16) },
  idle: { color: colors.descColor },
}))
