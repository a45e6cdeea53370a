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
  caption: string
  /** What the room has now, above it. */
  room?: string
  /** How far the ring is filled; without a value it stays empty. */
  ring: { min: number; max: number; value?: number }
  isHeating?: boolean
  isOn: boolean
  less: Step
  more: Step
  /** A press on the ring turns the device over. */
  power?: RingPower
}

/** The temperature that is wanted, large in a ring that only shows it, and a button on either side for cold hands. */
export function TargetDial({ value, unit, caption, room, ring, isHeating, isOn, less, more, power }: Props) {
  const styles = dialStyles.use()
  const writingDirection = I18n.isRTL() ? 'rtl' : 'ltr' // whatever stands around it
  return (
    // less is on the left in every language, as on the rings of other pages
    <LtrView style={styles.dial}>
      <StepButton step={less} name={I18n.t('COOLER')} icon={Minus} />
      <RingCentre reading={spoken(room, `${caption} ${writeNumber(value)} ${unit}`)} power={power}>
        <Gauge
          min={ring.min}
          max={ring.max}
          value={ring.value}
          color={isOn ? (isHeating ? workColors.heat : undefined) : (styles.rest.color as string)}
        >
          {!!room && (
            <QXText role="note" digits style={[styles.line, styles.room, { writingDirection }]}>
              {room}
            </QXText>
          )}
          <Degrees {...{ value, unit }} isQuiet={!isOn} />
          <QXText role="small" style={styles.line}>
            {caption}
          </QXText>
        </Gauge>
      </RingCentre>
      <StepButton step={more} name={I18n.t('WARMER')} icon={Plus} />
    </LtrView>
  )
}

const dialStyles = createStyles((colors) => ({
  dial: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(14) },
  line: { textAlign: 'center', maxWidth: '70%' },
  /** True whether the device is on or not. */
  room: { color: colors.textColor },
  rest: { color: colors.controlColor },
}))
