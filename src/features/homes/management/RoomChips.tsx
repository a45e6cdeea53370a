import { I18n, type TextKey } from '../../../core/texts/I18n'
import { Chips } from '../../../ui/touch/Chips'

const usual: readonly TextKey[] = [
  'ROOM_LIVING',
  'ROOM_KITCHEN',
  'ROOM_BEDROOM',
  'ROOM_CHILDREN',
  'ROOM_BATH',
  'ROOM_STUDY',
  'ROOM_HALL',
  'ROOM_GARDEN',
]

interface Props {
  chosen: readonly string[]
  onChange(rooms: string[]): void
}

/** The rooms that most homes have. */
export function RoomChips({ chosen, onChange }: Props) {
  const items = usual.map((key) => ({ id: I18n.t(key), name: I18n.t(key) }))
  const toggle = (name: string) =>
    onChange(chosen.includes(name) ? chosen.filter((room) => room !== name) : [...chosen, name])
  return <Chips title={I18n.t('HOME_ROOMS')} items={items} chosen={chosen} onPress={toggle} />
}
