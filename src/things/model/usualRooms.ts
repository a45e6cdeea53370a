import { I18n, type TextKey } from '../../core/texts/I18n'

const keys: readonly TextKey[] = [
  'ROOM_LIVING',
  'ROOM_KITCHEN',
  'ROOM_BEDROOM',
  'ROOM_CHILDREN',
  'ROOM_BATH',
  'ROOM_STUDY',
  'ROOM_HALL',
  'ROOM_GARDEN',
]

/** The names of the rooms that most homes have. */
export const getUsualRooms = (): string[] => keys.map((key) => I18n.t(key))
