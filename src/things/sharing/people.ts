import dayjs from 'dayjs'
import { I18n } from '../../core/texts/I18n'
import { now } from '../../core/util/now'
import { toNumber, toText } from '../../core/util/outside'
import { writeDate, writeTime } from '../../core/util/words'
import type { Params } from '../templates/template'

/** A person who shares a home or a device, or gets it shared, as the cloud describes them. */
export type Person = Params

/** The first of these fields that has a text. */
const findText = (person: Person, ...fields: string[]): string =>
  fields.map((field) => toText(person[field]).trim()).find(Boolean) ?? ''

/** A person's name: the owner's note about them, or their own nickname or account. */
export const getPersonName = (person: Person): string =>
  findText(person, 'comment', 'nickname', 'wxNickname', 'email', 'phoneNumber') || I18n.t('SHARE_SOMEBODY')

/** When the sharing with this person ends; undefined if it has no end. */
export const getEnd = ({ expiredAt }: Person): number | undefined => toNumber(expiredAt) || undefined

/** The person's account; undefined if `getPersonName` already shows it. */
export function describeAccount(person: Person): string | undefined {
  const account = findText(person, 'email', 'phoneNumber')
  return account && account !== getPersonName(person) ? `\u200e${account}` : undefined
}

/** Writes when the sharing ends: "Until 5 May"; on the last day with the time instead. */
export const describeEnd = (time: number): string =>
  I18n.t('EXPIRE_ON', { date: dayjs(time).isSame(now(), 'day') ? writeTime(time) : writeDate(time) })
