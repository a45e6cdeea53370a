/*
 * Shows the contents of a sheet that sets either the fan speed or the swing of an air conditioner.
 * The outer component finds the current device and its state and passes both to one of two inner
 * components. Each of these sends its commands through its own `useTileCommand`, with `mideaError`
 * as the error configuration, and draws again when the protocol changes.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { mideaError } from '../../../core/errors/mideaError'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { pale } from '../../../core/look/surfaces'
import { I18n, writePercent } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { TrackSlider } from '../../../ui/sliders/TrackSlider'
import { QXText } from '../../../ui/text/QXText'
import { useTileCommand } from '../../../things/kits/appliance/useTileCommand'
import { AIR_CONDITIONER_PROTOCOL, automaticSpeed, highestSpeed } from './protocol'

/**
 * Also the step of the slider, so its stops are the multiples of 20 that `speeds` lists as marks.
 */
const lowestSpeed = 20
const speeds = [20, 40, 60, 80, 100]

interface ContentProps {
  thing: Thing
  protocol: AIR_CONDITIONER_PROTOCOL
}

/** Chooses the fan speed: automatic, or one of five. */
const WindSpeed = observer(function WindSpeed({ thing, protocol }: ContentProps) {
  const styles = sheetStyles.use()
  const { waiting, send } = useTileCommand<number>(thing, { customErrorConfig: mideaError })
  // A speed that is still being sent is shown before the reported one, so the slider and the marks
  // don't jump back while the command is under way.
  const shown = waiting ?? protocol.wind_speed
  // Automatic has no field of its own: a speed above `highestSpeed` stands for it.
  const isAutomatic = shown !== undefined && shown > highestSpeed
  // False both for automatic and for a speed not yet reported. In both cases the slider stands at
  // 20 with a pale thumb and, unless 20 is the speed shown, no mark is highlighted.
  const isByHand = shown !== undefined && !isAutomatic
  // Choosing the speed that is already being sent does nothing. The speed itself is the waiting
  // key, which is why `waiting` can serve as the value to show.
  const chooseSpeed = (speed: number) => speed !== waiting && void send(speed, protocol.setWindSpeed(speed))
  return (
    <Group>
      <Row name={I18n.t('auto')} picked={isAutomatic} onPress={() => chooseSpeed(automaticSpeed)} />
      <View style={styles.speed}>
        <TrackSlider
          min={lowestSpeed}
          max={highestSpeed}
          step={lowestSpeed}
          value={isByHand ? shown : lowestSpeed}
          isRTL={I18n.isRTL()}
          accessibilityLabel={I18n.t('AIR_CONDITION_FAN_SPEED')}
          describe={writePercent}
          thumbShadowStyle={isByHand ? undefined : styles.idle}
          onConfirm={chooseSpeed}
        />
        <View style={styles.marks}>
          {speeds.map((speed) => (
            <QXText key={speed} role="small" digits style={speed === shown && styles.chosen}>
              {writePercent(speed)}
            </QXText>
          ))}
        </View>
      </View>
    </Group>
  )
})

const swings = [
  { which: 'wind_swing_ud', name: 'SWING_UP_DOWN' },
  { which: 'wind_swing_lr', name: 'SWING_SIDES' },
] as const
/** Switches for the two directions in which the air outlet can swing. */
const SwingChoice = observer(function SwingChoice({ thing, protocol }: ContentProps) {
  // The key of a swing is also the name of its field, so only the row being changed is busy. The
  // state travels as the words 'on' and 'off', not as 1 and 0.
  const { waiting, toggle } = useTileCommand<string>(thing, { customErrorConfig: mideaError })
  return (
    <Group>
      {swings.map(({ which, name }) => (
        <Row
          key={which}
          name={I18n.t(name)}
          on={protocol[which] === 'on'}
          busy={waiting === which}
          onToggle={() => toggle(which, protocol[which] === 'on', ['on', 'off'])}
        />
      ))}
    </Group>
  )
})

/** The sheet for the fan speed or the swing, opened from an air conditioner's page. It follows the device. */
export const AirConditionerActionSheet = observer(function AirConditionerActionSheet({ type, thing }: Props) {
  // The device is looked up anew at each drawing, and both its state and its commands use the
  // result instead of the `thing` passed in.
  const device = toCurrent(thing)
  const protocol = stateOf(device, AIR_CONDITIONER_PROTOCOL)
  // Draws nothing if the device has no state of this protocol, so the inner components can rely on
  // having one.
  if (!protocol) return null
  const Content = type === 'swing' ? SwingChoice : WindSpeed
  return <Content thing={device} protocol={protocol} />
})
interface Props {
  type: 'wind_speed' | 'swing'
  thing: Thing
}

const sheetStyles = createStyles((colors) => ({
  speed: { padding: HorizontalSize(28), gap: HorizontalSize(8), backgroundColor: colors.itemBackgroundColor },
  idle: pale,
  marks: { flexDirection: 'row', justifyContent: 'space-between' },
  chosen: { color: colors.highLightTextColor },
}))
