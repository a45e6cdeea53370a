/*
 * Draws the remote of an air conditioner: a display, four keys for mode, speed and swing, a pair
 * for the temperature, and the power key. A touch hands its key to the protocol, through
 * `_onPressAc` for a press and `_onLongPress` for a long one, and the display shows what
 * `protocol.acStatus` holds. The panel is a MobX observer, so it redraws when observable state
 * that it read changes. Whether a mode or temperature key is disabled is also asked of the
 * protocol.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import {
  AC_KEY_MODE,
  AC_KEY_POWER,
  AC_KEY_SPEED,
  AC_KEY_TEMP_D,
  AC_KEY_TEMP_U,
  AC_KEY_WIND_L,
  AC_KEY_WIND_U,
  AC_SPEED_ARRAY,
  type AcStatus,
} from '../../../connectivity/infrared/InfraredConstants'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { pale } from '../../../core/look/surfaces'
import { digits, radius } from '../../../core/look/type'
import type { ScreenNavigation } from '../../../core/module'
import { I18n, type TextKey, writeNumber } from '../../../core/texts/I18n'
import {
  Fan,
  Flame,
  Minus,
  MoveHorizontal,
  MoveVertical,
  Droplets,
  Plus,
  Power,
  RefreshCw,
  Snowflake,
} from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { type Drawing, QXImage } from '../../../ui/touch/QXImage'
import { getKeyColors } from '../shared/keyColors'
import { hasTemperature } from './acState'
import { InfraredAcTouchable, InfraredKeyButton, keyStyles } from './keys'
import type { INFRARED_PROTOCOL } from './protocol'

/**
 * The `Record` type makes the compiler demand an entry for each mode. `Display` destructures the
 * entry unchecked, so at run time too `MODE` must be one of these letters.
 */
const modes: Record<AcStatus['MODE'], { name: TextKey; image: Drawing }> = {
  a: { name: 'AC_MODE_AUTOMATIC', image: RefreshCw },
  r: { name: 'AC_MODE_COOLING', image: Snowflake },
  h: { name: 'AC_MODE_HEATING', image: Flame },
  w: { name: 'AC_MODE_FAN', image: Fan },
  d: { name: 'AC_MODE_DRYING', image: Droplets },
}
/**
 * The speed is shown as its place in `AC_SPEED_ARRAY`: place 2 gives "2". Reordering that array
 * would therefore change the numbers on the display.
 */
const describeSpeed = ({ SPEED }: AcStatus): string => {
  const speed = AC_SPEED_ARRAY.indexOf(SPEED)
  // Place 0 and a speed that isn't in the array, for which `indexOf` gives -1, both read as
  // automatic.
  return speed > 0 ? String(speed) : I18n.t('AC_MODE_AUTOMATIC')
}

/** The remote's display: the state that was sent last, as the appliance never reports one. */
function Display({ status }: { status: AcStatus }) {
  const styles = acStyles.use()
  const { POWER, MODE, TEMP, WIND_U, WIND_L } = status
  const { name, image } = modes[MODE]
  // Called as a plain function, twice of them after a condition, so it must not use hooks.
  const renderFact = (source: Drawing, text: string) => (
    <View style={styles.fact}>
      <QXImage source={source} style={styles.factIcon} />
      <QXText role="note" style={styles.factText}>
        {text}
      </QXText>
    </View>
  )
  // The large text is the temperature, such as "24°", or the mode's name where the status has no
  // temperature.
  const state = hasTemperature(status) ? `${writeNumber(TEMP)}°` : I18n.t(name)
  // "Off" takes the place of both, while the facts below stay visible but dimmed, so the settings
  // can still be read.
  const shown = POWER ? state : I18n.t('OFF')
  // Up to 5 characters get the full 150, as 830 / 5 = 166 is above the cap. With 6 the size falls
  // to about 138, with 10 to 83. An empty text would divide to Infinity, and the cap would still
  // give 150.
  const fontSize = HorizontalSize(Math.min(150, 830 / shown.length)) // long words fit on one line
  return (
    <View accessibilityRole="summary" style={styles.display}>
      <QXText style={[styles.degrees, { fontSize }]} numberOfLines={1} adjustsFontSizeToFit>
        {shown}
      </QXText>
      <View style={[styles.facts, !POWER && styles.dim]}>
        {renderFact(image, I18n.t(name))}
        {renderFact(Fan, describeSpeed(status))}
        {WIND_U === 'u1' && renderFact(MoveVertical, I18n.t('UP_DOWN'))}
        {WIND_L === 'l1' && renderFact(MoveHorizontal, I18n.t('LEFT_RIGHT'))}
      </View>
    </View>
  )
}

/**
 * In the order in which they're drawn. `key` is what the protocol receives, and also the React
 * key, so it must not occur twice.
 */
const buttons: readonly { key: string; name: TextKey }[] = [
  { key: AC_KEY_MODE, name: 'YK_INFRARED_MODE' },
  { key: AC_KEY_SPEED, name: 'AIR_CONDITION_FAN_SPEED' },
  { key: AC_KEY_WIND_U, name: 'SWING_VERTICAL' },
  { key: AC_KEY_WIND_L, name: 'SWING_HORIZONTAL' },
]

/**
 * Takes the protocol rather than the thing, so the caller has to find it first and deal with its
 * absence.
 */
interface Props {
  protocol: INFRARED_PROTOCOL
  /**
   * Used only for long presses; a plain press needs just the protocol.
   */
  navigation: ScreenNavigation
}
/** The drawn remote of an air conditioner. */
export const AcPanel = observer(function AcPanel({ protocol, navigation }: Props) {
  const styles = acStyles.use()
  const keys = keyStyles.use()
  // The arrows call the methods on `protocol`; passing the bare methods would lose their `this`.
  const createTouchProps = (key: string) => ({
    onPress: () => protocol._onPressAc({ key }),
    onLongPress: () => protocol._onLongPress({ key, navigation }),
  })
  // Both temperature keys share one answer from `isTempDisabled`, whereas the four keys above ask
  // `canPressAc` one by one. The touch props spread afterwards hold no `disabled`, so they don't
  // undo it.
  const renderTemperatureKey = (key: string, name: TextKey, image: Drawing) => (
    <InfraredKeyButton
      name={I18n.t(name)}
      image={image}
      disabled={protocol.isTempDisabled()}
      {...createTouchProps(key)}
    />
  )
  // The power key at the bottom gets no `disabled`, so this panel leaves it open to presses in
  // whatever state the appliance is.
  return (
    <View style={styles.body}>
      <Display status={protocol.acStatus} />
      <View style={styles.row}>
        {buttons.map(({ key, name }) => (
          <InfraredAcTouchable
            key={key}
            accessibilityLabel={I18n.t(name)}
            style={styles.button}
            disabled={!protocol.canPressAc(key)}
            {...createTouchProps(key)}
          >
            <QXText role="small" numberOfLines={2} style={keys.text}>
              {I18n.t(name)}
            </QXText>
          </InfraredAcTouchable>
        ))}
      </View>
      <View style={[styles.row, styles.steps]}>
        {renderTemperatureKey(AC_KEY_TEMP_D, 'AC_COOLER', Minus)}
        <QXText role="value">{I18n.t('Temperature')}</QXText>
        {renderTemperatureKey(AC_KEY_TEMP_U, 'AC_WARMER', Plus)}
      </View>
      <InfraredAcTouchable
        accessibilityLabel={I18n.t('YK_INFRARED_POWER')}
        style={styles.power}
        {...createTouchProps(AC_KEY_POWER)}
      >
        <QXImage source={Power} style={keys.icon} />
      </InfraredAcTouchable>
    </View>
  )
})

/**
 * `button` gets its two columns from `flexBasis`: two take 80% of the row, a third would need 120%
 * and wraps, and `flexGrow` fills the rest. `degrees` has no font size here, as `Display` works it
 * out from the text's length.
 */
const acStyles = createStyles((colors) => {
  const { key } = getKeyColors(colors)
  return {
    body: {
      gap: HorizontalSize(44),
      padding: HorizontalSize(36),
      borderRadius: HorizontalSize(72),
      backgroundColor: colors.itemBackgroundColor,
    },
    display: {
      alignItems: 'center',
      gap: HorizontalSize(12),
      paddingVertical: HorizontalSize(24),
      paddingHorizontal: HorizontalSize(24),
      borderRadius: HorizontalSize(44),
      backgroundColor: colors.veilColor,
    },
    degrees: {
      ...digits,
      lineHeight: HorizontalSize(210), // Arabic has marks below its letters
      fontWeight: '300',
      color: colors.headerColor,
    },
    facts: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: HorizontalSize(28) },
    dim: pale,
    fact: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(8) },
    factIcon: { width: HorizontalSize(32), height: HorizontalSize(32), tintColor: colors.descColor },
    factText: { color: colors.descColor },
    row: { flexDirection: 'row', flexWrap: 'wrap', gap: HorizontalSize(20) },
    /** Two by two: in some languages their words are long. */
    button: {
      flexGrow: 1,
      flexBasis: '40%',
      minHeight: HorizontalSize(100),
      alignItems: 'center',
      justifyContent: 'center',
      padding: HorizontalSize(10),
      borderRadius: radius.field,
      backgroundColor: key,
    },
    steps: { alignItems: 'center', justifyContent: 'space-between', paddingHorizontal: HorizontalSize(40) },
    power: {
      minHeight: HorizontalSize(112),
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radius.round,
      backgroundColor: key,
    },
  }
})
