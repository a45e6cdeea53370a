/*
 * Shows the plug's state on a detail page and sends the user's presses back as toggle commands.
 * With one socket, the main switch toggles outlet 0 and nothing is drawn below it. With several,
 * the main switch and the bar act on all channels, and each tile on its own outlet. Pictures,
 * switches and busy marks are all read from the thing and its protocol, so the page keeps no state
 * itself.
 */
import { HorizontalSize } from '../../../core/look/measures'
import { PartGrid } from '../../../things/cards/PartGrid'
import { readOn } from '../../../things/cards/state'
import { isBusy } from '../../../things/command/onItsWay'
import { toggleAll, toggleThing } from '../../../things/command/toggleThing'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { PartTile } from '../../../things/detail/PartTile'
import { writePower } from '../../../things/kits/appliance/writePower'
import { getAllOnOffEntries } from '../../../things/kits/switchDetail/allOnOff'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { getDeviceIcon, SocketPicture } from '../../../things/templates/pictures'
import { MATTER_PLUGIN_PROTOCOL } from './protocol'
import { getBackgroundImage } from './Uiid30000Helper'

/** A Matter plug: its picture, and below it a switch for each socket. */
export default detailScreen(MATTER_PLUGIN_PROTOCOL, function PlugDetail({ thing, protocol }) {
  // A plug with more than four sockets gets the drawing with four.
  const Picture = getDeviceIcon(thing.tags.deviceIconType, getBackgroundImage(thing))
  const isSingle = protocol.judgeIsSingleDevcie()
  const isOn = protocol.isOn()
  // A single plug ignores `hideAllOnOff`: it has no tiles, so without its main switch it couldn't
  // be operated here.
  const canPress = isSingle || !thing.hideAllOnOff
  const { switches } = protocol
  return (
    <DetailPage
      isOn={isOn}
      hero={<Picture size={HorizontalSize(340)} on={isOn} />}
      word={writePower(protocol)}
      busy={isBusy(thing)}
      label={thing.name}
      bar={isSingle ? [] : getAllOnOffEntries(thing)}
      onPress={canPress ? () => void (isSingle ? toggleThing(thing, 0) : toggleAll(thing)) : undefined}
    >
      {!isSingle && (
        <PartGrid>
          {switches.map(({ outlet }) => (
            <PartTile
              key={outlet}
              name={DeviceHelper.getDeviceChannelName(thing, outlet)}
              picture={<SocketPicture size={HorizontalSize(96)} on={readOn(thing, outlet)} />}
              isOn={readOn(thing, outlet)}
              busy={isBusy(thing, outlet)}
              onPress={() => void toggleThing(thing, outlet)}
            />
          ))}
        </PartGrid>
      )}
    </DetailPage>
  )
})
