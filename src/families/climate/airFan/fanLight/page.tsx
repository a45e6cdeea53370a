/*
 * Draws the page of a ceiling fan with a lamp: a picture, two power buttons with the timer entries
 * between them, and a row of gears. The power buttons toggle one outlet each, while a gear is sent
 * through `start`, whose `waiting` marks the choice that is on its way.
 */
import { I18n, type TextKey } from '../../../../core/texts/I18n'
import { isBusy } from '../../../../things/command/onItsWay'
import { toggleThing } from '../../../../things/command/toggleThing'
import type { DetailBarEntry } from '../../../../things/detail/DetailBarEntry'
import { DetailPage } from '../../../../things/detail/DetailPage'
import { detailScreen } from '../../../../things/detail/detailScreen'
import { getTimerEntries } from '../../../../things/detail/timerEntries'
import { useStartCommand } from '../../../../things/kits/appliance/useTileCommand'
import { writePower } from '../../../../things/kits/appliance/writePower'
import { Fan as FanIcon, Lightbulb } from '../../../../ui/icons'
import { GearRow } from '../../appliance/GearRow'
import { Fan } from '../Fan'
import { fan, type FanGear, gearNames, gears, lamp } from './gears'
import { FAN_LIGHT_PROTOCOL } from './protocol'

/** How fast the blades in the picture turn in each gear. */
const turns = { low: 0.8, middle: 1.4, high: 2.2 }

export default detailScreen(FAN_LIGHT_PROTOCOL, function FanLight({ thing, navigation, protocol }) {
  const { waiting, start } = useStartCommand<FanGear>(thing, { path: protocol.getFanSwitchGearApi(), outlet: fan })
  const [isFanOn, isLampOn] = [protocol.fanOn(), protocol.lightOn()]
  // Undefined while the fan is off, and also when it runs with channels that fit no gear. The
  // picture then turns at the low speed of 0.8, and no gear is picked.
  const gear = isFanOn ? gears.find((one) => protocol.getGearState(one)) : undefined
  // A gear command includes the fan's own outlet. While one is waiting, the fan button therefore
  // isn't shown as busy; the gear row shows the wait instead.
  const toEntry = (outlet: number, name: TextKey, source: typeof FanIcon, chosen: boolean): DetailBarEntry => ({
    source,
    text: I18n.t(name),
    chosen,
    busy: isBusy(thing, outlet) && !(outlet === fan && waiting),
    onPress: () => void toggleThing(thing, outlet),
  })
  return (
    <DetailPage
      isOn={isLampOn}
      isLit={isFanOn || isLampOn}
      hero={<Fan look="ceiling" isOn={isFanOn} isLampOn={isLampOn} speed={isFanOn ? turns[gear ?? 'low'] : 0} />}
      word={writePower(protocol, isFanOn || isLampOn)}
      bar={[
        toEntry(fan, 'Fan_switch', FanIcon, isFanOn),
        ...getTimerEntries(navigation, thing),
        toEntry(lamp, 'Lamp_switch', Lightbulb, isLampOn),
      ]}
    >
      <GearRow
        label={I18n.t('AIR_CONDITION_FAN_SPEED')}
        gears={gears.map((value) => ({ value, name: I18n.t(gearNames[value]) }))}
        value={gear}
        waiting={waiting}
        onChoose={(next) => void start(next, protocol.getGear(next))}
      />
    </DetailPage>
  )
})
