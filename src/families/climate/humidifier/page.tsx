/*
 * Draws the humidifier's page: its picture with mist, the room's readings, the state of the water
 * and the gears. What it shows comes from the thing's params, mostly through the protocol, and
 * taps send params that the protocol builds, so the page keeps no copy of the device's state. The
 * water has three states here: true, false and undefined while nothing is reported. Only an
 * explicit false gives the empty picture and the warning, and only true gives the reading and the
 * water line.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { Path, Rect } from 'react-native-svg'
import { createStyles } from '../../../core/look/createStyles'
import { Size } from '../../../core/look/measures'
import { useIsLow } from '../../../core/look/useIsLow'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { readNumber, toNumber } from '../../../core/util/outside'
import { isBusy } from '../../../things/command/onItsWay'
import { getAsked } from '../../../things/command/toggleThing'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { line, paint } from '../../../things/templates/pictures/paint'
import type { Thing } from '../../../things/model/Thing'
import { QuietButton } from '../../../ui/page/Buttons'
import { GearRow } from '../appliance/GearRow'
import { Mist } from '../appliance/Mist'
import { WaterLine } from '../appliance/WaterLine'
import { formatReading } from '../../../things/kits/readings/format'
import { powerEntry, powerPicture } from '../../../things/detail/powerEntry'
import { Surroundings } from '../../../things/kits/appliance/Surroundings'
import { useMotion } from '../../../things/kits/appliance/useMotion'
import { useStartCommand } from '../../../things/kits/appliance/useTileCommand'
import { FaultLine } from '../../../things/kits/appliance/FaultLine'
import { writePower } from '../../../things/kits/appliance/writePower'
import { HUMIDIFIER_PROTOCOL } from './protocol'

/**
 * Each value is both what `_gear` sends as `state` and what the row compares with the reported
 * `state`, so the two can't drift apart. The names stay keys here and are translated when the page
 * renders.
 */
const gears: { value: number; name: TextKey }[] = [
  { value: 1, name: 'GEAR_LOW' },
  { value: 2, name: 'GEAR_MIDDLE' },
  { value: 3, name: 'GEAR_HIGH' },
]

/** Creates a picture of the humidifier, with or without water in the window of its tank. */
const createPicture = (hasWater: boolean) =>
  paint((t) => (
    <>
      <Path d="M19 9 h10" {...line(t.trace, 3.4)} />
      <Path
        d="M13 11 h22 a4 4 0 0 1 4 3.4 l3 24 a6 6 0 0 1 -6 6.6 h-24 a6 6 0 0 1 -6 -6.6 l3 -24 a4 4 0 0 1 4 -3.4 Z"
        fill={t.body}
      />
      <Rect x={20} y={17} width={8} height={19} rx={4} fill={t.shade} />
      {hasWater && <Rect x={21.6} y={23} width={4.8} height={11.4} rx={2.4} fill="#6DB4F2" stroke="none" />}
    </>
  ))
/**
 * Both pictures are made once, outside any component. Made during a render, they would be new
 * component types each time, and React would mount the drawing afresh instead of updating it.
 */
const FullHumidifier = createPicture(true)
const EmptyHumidifier = createPicture(false)

/** The picture of the humidifier, with more or less mist for each gear. */
const MistingHumidifier = observer(function MistingHumidifier({ protocol }: { protocol: HUMIDIFIER_PROTOCOL }) {
  const styles = pageStyles.use()
  const isMoving = useMotion()
  const isLow = useIsLow()
  const hasWater = protocol.hasWater()
  const isOn = protocol.isOn()
  // Unknown water counts as full here, so a humidifier that hasn't reported yet isn't drawn as
  // empty.
  const Drawing = hasWater === false ? EmptyHumidifier : FullHumidifier
  // The mist's strength is the gear itself, but 0 while the switch is off or the tank is known to
  // be empty. With `state` 3 and the switch on, unreported water gives 3, and `water` read as
  // false gives 0.
  return (
    <View style={styles.device}>
      <Mist
        strength={isOn && hasWater !== false ? toNumber(protocol.params['state'], 1) : 0}
        isMoving={isMoving}
        width={Size(isLow ? 200 : 460)}
      />
      <Drawing size={Size(isLow ? 160 : 360)} on={isOn} />
    </View>
  )
})

/** The tank is empty. The humidifier usually turns itself off then; if it is still on, this offers to do so. */
const NoWater = observer(function NoWater({ thing, isOn }: { thing: Thing; isOn: boolean }) {
  // The button below runs the same action as a press on the picture. It is offered only while the
  // device is on, where that press means turning off, and it shows as busy only when `getAsked`
  // returns exactly false.
  const { onPress } = powerPicture(thing)
  if (!isOn) return <FaultLine text={I18n.t('HUMIDIFIER_WATER_EMPTY')} />
  return (
    <>
      <FaultLine text={I18n.t('HUMIDIFIER_RUNS_DRY')} />
      <QuietButton name={I18n.t('HUMIDIFIER_TURN_OFF')} busy={getAsked(thing) === false} onPress={onPress} />
    </>
  )
})

export default detailScreen(HUMIDIFIER_PROTOCOL, function Humidifier({ thing, navigation, protocol }) {
  const { waiting, start } = useStartCommand<number>(thing)
  const { temperature, humidity, state } = thing.params
  const isOn = protocol.isOn()
  const hasWater = protocol.hasWater()
  // The test works because the gears start at 1: a gear with the value 0 would be falsy and would
  // look like no waiting gear.
  const isTurning = isBusy(thing) && !waiting // a gear shows its own ring
  // While the device is off, the gear row gets no value, even if `state` still holds the last
  // gear. Choosing a gear then also turns the device on: gear 2 sends `mode: 'normal', switch:
  // 'on', state: 2`.
  return (
    <DetailPage
      {...powerPicture(thing)}
      busy={isTurning}
      glow={null}
      top={
        <Surroundings
          measures={[
            { name: I18n.t('Humidity'), value: formatReading(humidity, 'humidity'), unit: '%' },
            { name: I18n.t('Temperature'), value: formatReading(temperature, 'temperature'), unit: '℃' },
          ]}
        />
      }
      hero={<MistingHumidifier protocol={protocol} />}
      word={writePower(protocol)}
      reading={hasWater ? I18n.t('HUMIDIFIER_WATER_FULL') : undefined}
      note={hasWater && <WaterLine />}
      bar={[{ ...powerEntry(thing), busy: isTurning }, ...getTimerEntries(navigation, thing)]}
    >
      {hasWater === false && <NoWater {...{ thing, isOn }} />}
      <GearRow
        label={I18n.t('HUMIDIFIER_MIST')}
        gears={gears.map(({ value, name }) => ({ value, name: I18n.t(name) }))}
        value={isOn ? readNumber(state) : undefined}
        waiting={waiting}
        onChoose={(next) => void start(next, protocol._gear(next))}
      />
    </DetailPage>
  )
})

const pageStyles = createStyles(() => ({
  device: { alignItems: 'center' },
}))
