/*
 * Shows a bath heater's temperature, its power and a tile for each function. Power and tiles send
 * their commands through separate helpers but share `onAnswer`, which writes the reported state
 * into the thing. What is lit, glowing or named on the page is read from `protocol`, not from the
 * tap itself.
 */
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { writeReading } from '../../../core/util/words'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import type { Params } from '../../../things/templates/template'
import { QXText } from '../../../ui/text/QXText'
import { toast } from '../../../ui/toasts/ToastUtil'
import { Degrees } from '../../../things/kits/target/Degrees'
import { workColors } from '../../../things/kits/target/workColors'
import { Gauge } from '../appliance/Gauge'
import { ModeTiles } from '../../../things/kits/appliance/ModeTiles'
import { powerEntry, powerPicture } from '../../../things/detail/powerEntry'
import { useTileCommand } from '../../../things/kits/appliance/useTileCommand'
import { writePower } from '../../../things/kits/appliance/writePower'
import { type BathFunction, bathFunctions, looks } from './functions'
import { BATH_HEATER_PROTOCOL } from './protocol'

export default detailScreen(BATH_HEATER_PROTOCOL, function BathHeater({ thing, navigation, protocol }) {
  /** Takes over the whole state from a command's answer, because turning on one function may change others. */
  const onAnswer = (answer: object) => {
    const { config } = answer as { config?: Params }
    // An answer without `config` leaves the known state as it is.
    if (config) thing.updateParams(config)
  }
  // One hook serves all tiles, and `waiting` names the function whose command is under way, so
  // only that tile is shown as busy.
  const { waiting, toggle } = useTileCommand<BathFunction>(thing, { onAnswer })
  const { temperature } = protocol
  const power = powerEntry(thing, { onAnswer })
  // Stands in for the `onPress` of `power` both on the picture and in the bar. In the bar it must
  // come after the spread, or the entry's own handler would win and skip the network check.
  const togglePower = () =>
    netWorkStore.network.isNetConnected ? power.onPress() : toast('CURRENT_NETWORK_NOT_USABLE')
  // Either warming function is enough to colour the gauge and the glow; wind, light and aeration
  // don't count.
  const isWarming = protocol.isFunctionOn('warm1') || protocol.isFunctionOn('warm2')
  // A group gets neither the picture with its tap nor any bar entries, so the tiles are the
  // controls that remain for it here.
  return (
    <DetailPage
      {...(!thing.groupThing && { ...powerPicture(thing), onPress: togglePower })}
      isOn={protocol.isOn()}
      glow={isWarming ? workColors.heat : null}
      hero={
        <Gauge min={15} max={45} value={temperature} color={isWarming ? workColors.heat : undefined}>
          <QXText role="small">{I18n.t('CURRENT_TEMPERATURE')}</QXText>
          <Degrees value={temperature} />
        </Gauge>
      }
      reading={`${I18n.t('CURRENT_TEMPERATURE')} ${writeReading(temperature, '℃')}`}
      word={writePower(protocol)}
      bar={thing.groupThing ? [] : [{ ...power, onPress: togglePower }, ...getTimerEntries(navigation, thing)]}
    >
      <ModeTiles
        several
        columns={3}
        tiles={bathFunctions.map((name) => ({
          name: I18n.t(looks[name].name),
          icon: looks[name].icon,
          isOn: protocol.isFunctionOn(name),
          busy: waiting === name,
          // The state is asked again at the tap instead of reusing `isOn` from the last drawing.
          onPress: () => void toggle(name, protocol.isFunctionOn(name), [1, 0]),
        }))}
      />
    </DetailPage>
  )
})
