/*
 * Shows the home and room of a device or group as they would be after saving, and passes them to
 * `moveThing`. The user's choice is laid over the current position at each render, so what the
 * user hasn't chosen follows the store. Choosing another home replaces the whole choice, and with
 * it a room of the former home.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useFresh } from '../../../things/changes/useFresh'
import { readHomes } from '../../../things/model/homepage'
import { homeStore } from '../../../things/model/HomeStore'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { House } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { findHome, getRooms } from '../../../things/model/homes'
import { chooseHome, mayLeaveHome, moveThing } from './moveThing'

/** Moves a device or a group to another home or room. */
export default observer(function RoomDevicePositionScreen({
  navigation,
  route,
}: ScreenProps<'RoomDevicePositionScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  useFresh(readHomes)
  // only what the user has changed: another phone may move the device meanwhile
  const [choice, setChoice] = useState<{ homeId: string; roomId?: string } | undefined>()
  const { familyid = homeStore.currentHome.id, roomid = '' } = thing.family
  // A home that can't be found any more falls back to the current one.
  const home = findHome(choice?.homeId ?? familyid) ?? homeStore.currentHome
  const rooms = [...getRooms(home), { id: '', name: I18n.t('ROOM_NO_ROOM') }]
  // The current room only counts within its own home. For a thing in room 5 of home A, choosing
  // home B gives no room, and going back to A gives room 5 again.
  const wanted = choice?.roomId ?? (home.id === familyid ? roomid : '')
  const roomId = rooms.some(({ id }) => id === wanted) ? wanted : '' // the room may have gone
  // The stored room gets the same check as the wanted one. If room 7 was deleted, both sides are
  // '' and the page doesn't count as changed until the user picks something.
  const isChanged = home.id !== familyid || roomId !== (rooms.some(({ id }) => id === roomid) ? roomid : '')

  const save = () => moveThing(thing, home.id, roomId, navigation)
  useHeader(navigation, I18n.t('POSITION_MANAGE'), I18n.t('SAVE'), save, isChanged)
  const choose = async () => {
    const homeId = await chooseHome(home.id)
    // Picking the same home again, or none, keeps a room that was already chosen.
    if (homeId && homeId !== home.id) setChoice({ homeId })
  }
  return (
    <Page>
      <Group>
        <Row
          icon={House}
          name={I18n.t('POSITION_HOME')}
          value={home.name}
          onPress={mayLeaveHome(thing) ? () => void choose() : undefined}
        />
      </Group>
      <Group title={I18n.t('POSITION_ROOM')}>
        {rooms.map(({ id, name }) => (
          <Row key={id} name={name} picked={id === roomId} onPress={() => setChoice({ homeId: home.id, roomId: id })} />
        ))}
      </Group>
    </Page>
  )
})
