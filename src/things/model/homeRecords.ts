import type { Home, Room } from '../../connectivity/homes/records'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { isRecord, toList, toNumber, toRecord, toText } from '../../core/util/outside'

// Brings the cloud's homes, which other clients write, too, into the shape that pages rely on. Unknown fields stay.

type Fields = Record<string, any>

/** Converts each of the record's fields by the function of its name. Missing fields stay missing. */
const convertFields = (record: Fields, forms: Record<string, (value: unknown) => unknown>): Fields => ({
  ...record,
  ...Object.fromEntries(
    Object.entries(forms).flatMap(([name, read]) => (name in record ? [[name, read(record[name])]] : [])),
  ),
})
const personFields = Object.fromEntries(
  ['apikey', 'comment', 'nickname', 'email', 'phoneNumber', 'wxNickname', 'wxAvatar'].map((name) => [name, toText]),
)
const readPerson = (value: unknown): Fields =>
  convertFields(toRecord(value), {
    ...personFields,
    extraInfo: (info) => convertFields(toRecord(info), { avatar: toText }),
    expiredAt: (time) => toNumber(time) || undefined,
  })
/** Creates a function that reads a name; an empty one becomes this text. */
const nameOr = (nameless: TextKey) => (name: unknown) => toText(name).trim() || I18n.t(nameless)
const hasId = ({ id }: { id: string }): boolean => id !== ''

const readRoom = (room: Fields): Room =>
  convertFields(
    { name: '', ...room, id: toText(room['id']) },
    { name: nameOr('ROOM_NAMELESS'), index: toNumber },
  ) as Room
const readHome = (home: Fields): Home =>
  convertFields(
    { name: '', ...home, id: toText(home['id']) },
    {
      name: nameOr('HOME_NAMELESS'),
      familyType: toNumber,
      roomList: (rooms) => toList(rooms).filter(isRecord).map(readRoom).filter(hasId),
      members: (members) => toList(members).filter(isRecord).map(readPerson),
      sharedBy: (owner) => (isRecord(owner) ? readPerson(owner) : undefined),
    },
  ) as Home

/** Reads the cloud's list of homes. Entries without an id are left out. */
export const readHomeRecords = (list: unknown): Home[] => toList(list).filter(isRecord).map(readHome).filter(hasId)
