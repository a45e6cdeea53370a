import { I18n } from '../../../core/texts/I18n'
import type { Home } from '../../../things/model/HomeStore'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Chips } from '../../../ui/touch/Chips'
import { getRoomId, getRoomsOnOffer, isOwn } from './newRoom'

interface Props {
  title: string
  home: Home
  chosen: string | undefined
  onPress(room: string): void
}
const another = 'another'
const longestName = 40

function askForName(onNamed: (name: string) => void): void {
  let typed = ''
  DialogUtil.createInputDialog({
    title: I18n.t('PAIR_ROOM_NAME'),
    confirmText: I18n.t('CONFIRM'),
    keyboardType: 'default',
    inputStyle: { width: '100%' },
    rules: (text) => text.slice(0, longestName),
    onChange: (text) => void (typed = text),
    confirmCallBack: () => {
      if (typed.trim()) onNamed(typed)
    },
  })
}

/** The rooms of a home, and those that it may get with this device. */
export function RoomChoice({ title, home, chosen, onPress }: Props) {
  const items = getRoomsOnOffer(home, chosen)
  const more = isOwn(home) ? [{ id: another, name: I18n.t('PAIR_NEW_ROOM') }] : []
  const take = (name: string) => {
    const room = getRoomId(home, name)
    if (room !== chosen) onPress(room)
  }
  return (
    <Chips
      title={title}
      items={[...items, ...more]}
      chosen={chosen}
      note={I18n.t('PAIR_NO_ROOMS')}
      onPress={(id) => (id === another ? askForName(take) : onPress(id))}
    />
  )
}
