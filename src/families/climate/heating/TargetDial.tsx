import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n, writeNumber } from '../../../core/texts/I18n'
import { Degrees } from '../../../things/kits/target/Degrees'
import { RingCentre, type RingPower } from '../../../things/kits/target/RingCentre'
import { type Step, StepButton } from '../../../things/kits/target/StepButton'
import { workColors } from '../../../things/kits/target/workColors'
import { Minus, Plus } from '../../../ui/icons'
import { LtrView } from '../../../ui/small/LtrView'
import { QXText } from '../../../ui/text/QXText'
import { spoken } from '../../../ui/text/spoken'
import { Gauge } from '../appliance/Gauge'

interface Props {
  /** "21.5" */
  value: string
  unit: string
  /** The room's temperature, below the value. */
  room?: string
  /** How far the ring is filled; without a value it stays empty. */
  ring: { min: number; max: number; value?: number }
  isHeating?: boolean
  isOn: boolean
  less: Step
  more: Step
  /** A press on the ring toggles the device. */
  power?: RingPower
}

/** The target temperature in a ring that only shows it, with a button on each side. */
export function TargetDial({ value, unit, room, ring, isHeating, isOn, less, more, power }: Props) {
  const styles = dialStyles.use()
  const caption = I18n.t('THERMOSTAT_SET_AT')
  const writingDirection = I18n.isRTL() ? 'rtl' : 'ltr' // `LtrView` would set it to left-to-right
  return (
    // "less" is on the left in every language, as on other rings
    <LtrView style={styles.dial}>
      <StepButton step={less} name={I18n.t('COOLER')} icon={Minus} />
      <RingCentre reading={spoken(room, `${caption} ${writeNumber(value)} ${unit}`)} power={power}>
        <Gauge
          min={ring.min}
          max={ring.max}
          value={ring.value}
          color={isOn ? (isHeating ? workColors.heat : undefined) : (styles.rest.color as string)}
        >
          <QXText role="small" style={[styles.line, { writingDirection }]}>
            {caption}
          </QXText>
          <Degrees {...{ value, unit }} isQuiet={!isOn} />
          {!!room && (
            <QXText role="note" digits style={[styles.line, styles.room, { writingDirection }]}>
              {room}
            </QXText>
          )}
        </Gauge>
      </RingCentre>
      <StepButton step={more} name={I18n.t('WARMER')} icon={Plus} />
    </LtrView>
  )
}

const dialStyles = createStyles((colors) => ({
  dial: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(14) },
  line: { textAlign: 'center', maxWidth: '70%' },
  /** Never pale: the reading also holds while the device is off. */
  room: { color: colors.textColor },
  rest: { color: colors.controlColor },
}))
