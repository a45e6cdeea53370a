import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../core/look/measures'
import { useIsLow } from '../../../core/look/useIsLow'
import { I18n, writeNumber } from '../../../core/texts/I18n'
import { Minus, Plus } from '../../../ui/icons'
import { Dial } from '../../../ui/sliders/Dial'
import { LtrView } from '../../../ui/small/LtrView'
import { QXText } from '../../../ui/text/QXText'
import { spoken } from '../../../ui/text/spoken'
import { Degrees } from './Degrees'
import { RingCentre, type RingPower } from './RingCentre'
import { StepButton } from './StepButton'

interface Props {
  /** "23.5", or "--" while it isn't known. */
  value: string
  unit?: string
  /** What it sets, for screen readers; "Set to" without it. */
  label?: string
  /** The room's temperature, below the value. */
  room?: string
  isOn: boolean
  /** A program sets the target now: it can be read, but not changed. */
  isFixed?: boolean
  /** Whether the ring can be dragged; by default, while the target can be changed. */
  turns?: boolean
  /** Colour of the ring while the device works towards its target. */
  color?: string
  /** Positions on the ring, which needn't be degrees. Without a `value` the ring and the buttons are disabled. */
  ring: { min: number; max: number; step: number; value: number | undefined }
  /** Converts a position into degrees, where they aren't the same. */
  toDegrees?(place: number): number
  onDrag(place: number): void
  onRelease(place: number): void
  /** The phone has taken the touch away: the user has chosen nothing. */
  onCancel(): void
  onLess(): void
  onMore(): void
  /** A press on the middle turns the device on or off. */
  power?: RingPower
}

const unknown = '--'

/** The target temperature in a ring that can be dragged, with a button on either side for single steps. */
export function TargetWheel({ value, unit = '℃', room, isOn, isFixed, color, ring, ...props }: Props) {
  const isKnown = value !== unknown
  const place = ring.value ?? ring.min
  const isFree = isOn && !isFixed && ring.value !== undefined
  const {
    label = I18n.t('THERMOSTAT_SET_AT'),
    turns = isFree,
    toDegrees,
    onDrag,
    onRelease,
    onCancel,
    onLess,
    onMore,
    power,
  } = props
  const styles = wheelStyles.use()
  const isLow = useIsLow()
  const writingDirection = I18n.isRTL() ? 'rtl' : 'ltr' // independent of the text around it
  return (
    <LtrView style={styles.wheel}>
      <StepButton name={I18n.t('COOLER')} icon={Minus} step={{ onPress: onLess, disabled: !isFree }} />
      <Dial
        {...ring}
        value={place}
        radius={Size(isLow ? 150 : 198)}
        strokeWidth={Size(20)}
        buttonRadius={Size(30)}
        buttonFillColor={isFree && isKnown ? 'white' : 'transparent'}
        trackColor={isKnown ? (isOn ? color : (styles.rest.color as string)) : 'transparent'}
        disabled={!turns}
        accessibilityLabel={label}
        describe={(at) => (isKnown || at !== place ? `${writeNumber(toDegrees?.(at) ?? at)} ${unit}` : unknown)}
        onChange={onDrag}
        onComplete={onRelease}
        onCancel={onCancel}
      >
        <RingCentre
          reading={spoken(room, `${label} ${writeNumber(value)} ${unit}`)}
          power={power}
          style={[styles.centre, isLow && styles.low]}
        >
          <QXText role="small" style={{ writingDirection }}>
            {I18n.t('THERMOSTAT_SET_AT')}
          </QXText>
          <Degrees {...{ value, unit }} isQuiet={!isOn} />
          {!!room && (
            <QXText role="note" digits style={{ writingDirection }}>
              {room}
            </QXText>
          )}
        </RingCentre>
      </Dial>
      <StepButton name={I18n.t('WARMER')} icon={Plus} step={{ onPress: onMore, disabled: !isFree }} />
    </LtrView>
  )
}

const wheelStyles = createStyles((colors) => ({
  /** The ring fills from left to right in every language, and so do the buttons. */
  wheel: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(14) },
  /** Small enough not to cover the ring, which the user drags. */
  centre: {
    width: Size(260),
    height: Size(260),
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(6),
  },
  low: { width: Size(200), height: Size(200) },
  /** The ring while the device is off: pale, but still readable. */
  rest: { color: colors.controlColor },
}))
