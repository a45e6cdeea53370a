/*
 * Shows an electric bed with its power switch, its timers and a tile for each of its functions.
 * The protocol supplies the state and the parameters of a command, and the tiles send these
 * through `useTileCommand`. The functions can be used only while the bed is on.
 */
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { DeviceDrawing } from '../../../things/detail/DeviceDrawing'
import { powerEntry, powerPicture } from '../../../things/detail/powerEntry'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { WhileOn } from '../../../things/detail/WhileOn'
import { ModeTiles } from '../../../things/kits/appliance/ModeTiles'
import { useTileCommand } from '../../../things/kits/appliance/useTileCommand'
import { writePower } from '../../../things/kits/appliance/writePower'
import { ArrowUpDown, Bed, MoveHorizontal, Vibrate, Waves } from '../../../ui/icons'
import { type BedFunction, bedFunctions, ELECTRIC_BED_PROTOCOL } from './protocol'

/**
 * The record type demands an entry for each `BedFunction`, so a new function without text and icon
 * doesn't compile.
 */
const looks: Record<BedFunction, { text: TextKey; icon: typeof Bed }> = {
  massage: { text: 'BED_MASSAGE', icon: Waves },
  vibrate: { text: 'BED_VIBRATE', icon: Vibrate },
  upDown: { text: 'BED_UP_DOWN', icon: ArrowUpDown },
  angle: { text: 'BED_ANGLE', icon: Bed },
  position: { text: 'BED_POSITION', icon: MoveHorizontal },
}

/** The page of an electric bed. */
export default detailScreen(ELECTRIC_BED_PROTOCOL, function ElectricBed({ thing, navigation, protocol }) {
  // `waiting` is compared with the names of the tiles, so only the tile whose command is under way
  // looks busy.
  const { waiting, send } = useTileCommand<BedFunction>(thing)
  const isOn = protocol.isOn()
  return (
    <DetailPage
      {...powerPicture(thing)}
      hero={<DeviceDrawing thing={thing} isOn={isOn} size={400} />}
      word={writePower(protocol)}
      bar={[powerEntry(thing), ...getTimerEntries(navigation, thing)]}
    >
      <WhileOn isOn={isOn}>
        <ModeTiles
          several
          columns={3}
          tiles={bedFunctions.map((name) => ({
            name: I18n.t(looks[name].text),
            icon: looks[name].icon,
            isOn: protocol[name] === 'on',
            busy: waiting === name,
            // The new value is worked out at the press, from the state at that moment. `name`
            // tells the hook which tile is waiting.
            onPress: () => void send(name, protocol.toggleFunction(name)),
          }))}
        />
      </WhileOn>
    </DetailPage>
  )
})
