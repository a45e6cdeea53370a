/*
 * Turns drags on up to two sliders into radio commands for a ceiling fan's lamp, and shows the
 * values last sent, as the fan reports none. During a drag, values become command params through
 * the protocol. Once a value is accepted, it goes into the protocol's own lamp memory and, for
 * fans with a remembered state, into their record too. The protocol's lamp getter reads one of
 * these two, and that is what a slider shows while it holds no value itself.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import { radius } from '../../../../core/look/type'
import { StorageKeys } from '../../../../core/storage/StorageKeys'
import { I18n, type TextKey, writePercent } from '../../../../core/texts/I18n'
import { useDragSender } from '../../../../things/kits/pacer/DragSender'
import type { Pace } from '../../../../things/kits/pacer/Pacer'
import { DeviceFunctionCreator } from '../../../../things/templates/DeviceFunctionCreator'
import { temperatureColor } from '../../../../ui/colour/colour'
import { Sun, SunDim } from '../../../../ui/icons'
import { IconSlider } from '../../../../ui/sliders/IconSlider'
import { QXText } from '../../../../ui/text/QXText'
import type { CEILING_FAN_PROTOCOL } from './CEILING_FAN_PROTOCOL'
import { rememberCommand } from './fanRecord'
import type { FanLamp } from './FanState'

/** How often a dragged slider sends its value: the fan must have received one before the next. */
const pace: Pace = { interval: 200, end: 150, step: 2, repeats: true }
/** For how long a value is sent, in ms: while the slider moves, and at the end. */
const sendTimes = { live: 100, last: 500 }

interface Props {
  protocol: CEILING_FAN_PROTOCOL
}
interface SliderProps extends Props {
  /**
   * Serves as the key in the lamp and in the fan's remembered state alike, since FanState includes
   * the fields of FanLamp.
   */
  value: keyof FanLamp
  /** The key of the fan's remote whose command sets the value. */
  type: string
  /**
   * Visible only above the brightness slider; the slider for the white has it just as its
   * accessibility label.
   */
  name: TextKey
}

/** The slider for the brightness or the white. */
const Slider = observer(function Slider({ protocol, value, type, name }: SliderProps) {
  const styles = sliderStyles.use()
  const drag = useDragSender<number>({
    thing: protocol.thing,
    pace,
    // Brightness 70 becomes command 38 (32 plus index 6 in keyTypes) with param 70. The timeout is
    // a frame key, so updateParam keeps it out of the fan's state.
    toParams: (next, isLast) => ({
      ...protocol.toggleIndex(type, next),
      timeout: isLast ? sendTimes.last : sendTimes.live,
    }),
    onSettled(accepted) {
      // Without an accepted value nothing is remembered, so the slider falls back to the earlier
      // one; 0 would still count as a value.
      if (accepted === undefined) return
      protocol.rememberLamp({ [value]: accepted })
      // The explicit value matters: without one, rememberCommand would toggle the key. Only this
      // key changes in the record; the lamp's switches stay as they are.
      if (DeviceFunctionCreator.isSupportindFanFunctionCheckOrNot(protocol.thing))
        rememberCommand(protocol.thing, value, accepted)
    },
  })
  const isBright = value === 'lightValue'
  // With nothing held or remembered, the lamp getter yields 100 for brightness and 50 for white.
  const shown = drag.held ?? protocol.lamp[value]
  const icon = styles.icon.color as string
  const size = HorizontalSize(36)
  const renderWhite = (place: number) => <View style={[styles.white, { backgroundColor: temperatureColor(place) }]} />
  return (
    <View>
      {isBright && (
        <View style={styles.line}>
          <QXText role="note" style={styles.name}>
            {I18n.t(name)}
          </QXText>
          <QXText role="heading" digits>
            {writePercent(shown)}
          </QXText>
        </View>
      )}
      <IconSlider
        useFinalConfirmValue
        value={shown}
        accessibilityLabel={I18n.t(name)}
        getLeftComponent={isBright ? <SunDim size={size} color={icon} /> : renderWhite(0)}
        getRightComponent={isBright ? <Sun size={size} color={icon} /> : renderWhite(100)}
        onSliderChange={drag.move}
        onSliderConfirm={drag.end}
      />
    </View>
  )
})

/** Sliders for the lamp's brightness and white, if the fan has them. */
export const LampSliders = observer(function LampSliders({ protocol }: Props) {
  const styles = sliderStyles.use()
  const { thing } = protocol
  const isDimmed = DeviceFunctionCreator.isSupportFanLight(thing)
  const hasWhites = DeviceFunctionCreator.isSupportFanTemperature(thing)
  if (!isDimmed && !hasWhites) return null
  return (
    <View style={styles.card}>
      {isDimmed && <Slider protocol={protocol} value="lightValue" type={StorageKeys.LIGHT} name="BRIGHTNESS" />}
      {hasWhites && (
        <Slider
          protocol={protocol}
          value="colorTempValue"
          type={StorageKeys.COLOR_TEMP}
          name="FAN_COLOUR_TEMPERATURE"
        />
      )}
    </View>
  )
})

/**
 * The icon entry styles no view; Slider reads its colour for the sun icons.
 */
const sliderStyles = createStyles((colors) => ({
  card: {
    paddingVertical: HorizontalSize(16),
    paddingHorizontal: HorizontalSize(24),
    borderRadius: radius.card,
    backgroundColor: colors.veilColor,
  },
  line: { flexDirection: 'row', alignItems: 'center' },
  name: { flex: 1, color: colors.textColor },
  icon: { color: colors.textColor },
  white: {
    width: HorizontalSize(30),
    height: HorizontalSize(30),
    borderRadius: radius.round,
    borderWidth: 1,
    borderColor: colors.controlColor,
  },
}))
