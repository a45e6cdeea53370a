/*
 * Shows the rooms of a home as chips and reports the id of the chosen one through `onPress`. A
 * press on an existing room is passed on directly, while a suggested or a new room is first
 * created in the home and then reported with its new id. Only homes of the user's own offer
 * suggestions and the chip for a new room.
 */
import { useState } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { createRoom } from '../../../things/model/homes'
import { type Home, homeStore } from '../../../things/model/HomeStore'
import { maxHomeNameLength } from '../../../things/model/names'
import { getUsualRooms } from '../../../things/model/usualRooms'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Chips } from '../../../ui/touch/Chips'

interface Props {
  title: string
  home: Home
  chosen: string | undefined
  onPress(room: string): void
}
/**
 * Shares the id space of the chips with real room ids and suggested names, so `press` tests for it
 * first.
 */
const newRoomId = 'another'

/** Asks for the name of a new room. */
function askForName(onNamed: (name: string) => void): void {
  let typed = ''
  DialogUtil.createInputDialog({
    title: I18n.t('PAIR_ROOM_NAME'),
    confirmText: I18n.t('CONFIRM'),
    keyboardType: 'default',
    inputStyle: { width: '100%' },
    rules: (text) => text.slice(0, maxHomeNameLength),
    onChange: (text) => void (typed = text),
    // A name of spaces only is dropped without a message. Otherwise the text is passed on as
    // typed, untrimmed.
    confirmCallBack: () => {
      if (typed.trim()) onNamed(typed)
    },
  })
}

/** Lets the user choose a room for a new device. A home without any is offered those that most homes have. */
export function RoomChoice({ title, home, chosen, onPress }: Props) {
  const [wish] = useState({}) // for `createRoom`: the same for each try
  const rooms = home.roomList ?? []
  const isOwn = homeStore.ownHomeList.some(({ id }) => id === home.id)
  // The suggestions vanish as soon as the home has one room. Their names serve as ids until then,
  // which is how `press` recognises them.
  const suggested = isOwn && !rooms.length ? getUsualRooms() : []
  const createAndChoose = async (name: string) => {
    const room = await createRoom(home.id, name, wish)
    // Nothing is reported if no room came back or if it is the one already chosen.
    if (room && room.id !== chosen) onPress(room.id)
  }
  const press = (id: string) => {
    if (id === newRoomId) askForName((name) => void createAndChoose(name))
    else if (suggested.includes(id)) void createAndChoose(id)
    else onPress(id)
  }
  const more = isOwn ? [{ id: newRoomId, name: I18n.t('PAIR_NEW_ROOM') }] : []
  return (
    <Chips
      title={title}
      items={[...rooms, ...suggested.map((name) => ({ id: name, name })), ...more]}
      chosen={chosen}
      note={I18n.t('PAIR_NO_ROOMS')}
      onPress={press}
    />
  )
}
