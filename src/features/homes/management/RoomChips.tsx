/*
 * Turns the usual room names into chips, with the name serving as id, and leaves the choice itself
 * to the parent.
 */
import { I18n } from '../../../core/texts/I18n'
import { getUsualRooms } from '../../../things/model/usualRooms'
import { Chips } from '../../../ui/touch/Chips'

interface Props {
  chosen: readonly string[]
  onChange(rooms: string[]): void
}

/** Lets the user choose among the rooms that most homes have. */
export function RoomChips({ chosen, onChange }: Props) {
  const items = getUsualRooms().map((name) => ({ id: name, name }))
  // Hands over a new array: with A and B chosen, pressing A gives [B], and pressing C gives [A, B,
  // C].
  const toggleRoom = (name: string) =>
    onChange(chosen.includes(name) ? chosen.filter((room) => room !== name) : [...chosen, name])
  return <Chips title={I18n.t('HOME_ROOMS')} items={items} chosen={chosen} onPress={toggleRoom} />
}
