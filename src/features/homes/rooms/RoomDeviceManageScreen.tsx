/*
 * Lists the things of a home and lets the user select which of them belong in one room. The
 * selection is worked out at each drawing from the current things and the user's choices, and the
 * differences from the present rooms become the two lists that `moveThings` gets on saving.
 */
import { useState } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { NoDevices } from '../../../things/cards/NoDevices'
import { getThingPicture } from '../../../things/cards/parts'
import type { Thing } from '../../../things/model/Thing'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { getThingId } from '../homeTab/homeThings'
import { roomScreen } from '../shared/homeScreen'
import { getRooms } from '../../../things/model/homes'
import { moveThings } from './roomActions'
import { getThingsOfHome } from './roomThings'

/**
 * Moves devices into the room or out of it. Only the user's own changes are kept, by id: devices that come, go or move
 * elsewhere while the page is open are shown as they are.
 */
export default roomScreen<'RoomDeviceManageScreen'>(function RoomDeviceManageScreen({ navigation, home, room }) {
  // Replaced by a new map at each press, since React redraws only for a new value.
  const [choices, setChoices] = useState<ReadonlyMap<string, boolean>>(new Map())
  const things = getThingsOfHome(home.id) ?? []
  const isHere = ({ family }: Thing) => family.roomid === room.id
  // A choice of false counts too: `??` falls back to the present room only where the user hasn't
  // chosen.
  const isWanted = (thing: Thing) => choices.get(getThingId(thing)) ?? isHere(thing)
  // Choices that match the present state drop out. If a device is selected and another phone then
  // moves it here, it is in neither list, and with no other change there is nothing to save.
  const added = things.filter((thing) => isWanted(thing) && !isHere(thing))
  const removed = things.filter((thing) => !isWanted(thing) && isHere(thing))
  const isChanged = added.length + removed.length > 0
  const save = async () => {
    const confirmed = await DialogUtil.askWarnDialog({
      title: I18n.t('AFTER_SAVE_SELECTED_DEVICES_WILL_MOVE_TO', { room: room.name }),
      cancelText: I18n.t('cancel'),
      confirmText: I18n.t('SAVE'),
    })
    // If the user declines or not everything could be moved, the page stays open with the choices
    // intact.
    if (confirmed && (await moveThings(home.id, room.id, added, removed))) navigation.goBack()
  }
  useHeader(navigation, I18n.t('MOVE_DEVICE'), I18n.t('SAVE'), save, isChanged)

  // Tells the user where a device is now. One without a room, or whose room is gone, has no
  // description.
  const names = new Map(getRooms(home).map(({ id, name }) => [id, name]))
  const rows = things.map((thing) => ({
    id: getThingId(thing),
    icon: getThingPicture(thing),
    name: thing.name,
    description: names.get(thing.family.roomid ?? ''),
    picked: isWanted(thing),
  }))
  return (
    <Page scrolls={false}>
      <RowList
        data={rows}
        getKey={({ id }) => id}
        renderRow={({ id, ...row }) => (
          <Row several {...row} onPress={() => setChoices(new Map(choices).set(id, !row.picked))} />
        )}
        empty={<NoDevices homeId={home.id} drawing="noDevices" title={I18n.t('NOT_HAVE_THING')} />}
      />
    </Page>
  )
})
