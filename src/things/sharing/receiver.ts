import type { Receiver } from '../../connectivity/devices/ShareHttp'
import { toText } from '../../core/util/outside'
import { readPhoneNumber } from '../../core/util/phoneNumber'
import { ValidateUtil } from '../../core/util/ValidateUtil'
import type { Person } from './people'

/** The form in which accounts are compared and sent: the cloud keeps addresses in small letters. */
export const tidyAccount = (typed: string): string => typed.trim().toLowerCase()

/** Reads an e-mail address or a phone number; nothing for a text that is neither. */
export async function readReceiver(typed: string, countryCode: string): Promise<Receiver | undefined> {
  const account = tidyAccount(typed)
  if (ValidateUtil._validateEmail(account)) return { email: account }
  const phone = await readPhoneNumber(account, countryCode)
  return phone && { phoneNumber: phone.countryCode + phone.number, countryCode: phone.countryCode }
}

/** Whether the receiver is this person. */
export const isReceiver = (receiver: Receiver, { email, phoneNumber }: Person): boolean =>
  'email' in receiver ? tidyAccount(toText(email)) === receiver.email : phoneNumber === receiver.phoneNumber
