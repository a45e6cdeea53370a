import { sendRequestLog } from '../../../connectivity/uploads/feedbackLog'
import { UserHttp } from '../../../connectivity/user/UserHttp'
import { nameFailure } from '../../../core/errors/nameFailure'
import { attempt } from '../../../core/launch/attempt'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { localeStore } from '../../../core/session/LocaleStore'
import { now } from '../../../core/util/now'
import { ValidateUtil } from '../../../core/util/ValidateUtil'
import { type FeedbackAttachment, mostBytes, uploadAttachments } from './attachments'
import { desk } from './desk'
import type { FeedbackOption } from './FeedbackOptionUtil'
import { type ReportFacts, writeReport } from './report'
import { tickets } from './tickets'

interface Wanted {
  types: readonly (FeedbackOption | undefined)[]
  words: string
  images: readonly FeedbackAttachment[]
  facts: Omit<ReportFacts, 'types'>
}

/** Opens a request at the support desk. */
export async function upLoadTicket({ types, words, images, facts }: Wanted): Promise<void> {
  const chosen = types.filter((option) => option !== undefined)
  const subject = chosen.map(({ name }) => name).join(' · ')
  const description = writeReport(words, { ...facts, types: types.map((option) => option?.key) })
  await desk.createRequest(subject, description, await uploadAttachments(images))
  void tickets.loadAgain()
}

/** In this region accounts are phone numbers. */
export const writesByPhone = (): boolean => Boolean(currentUserStore.at) && currentUserStore.userRegion === 'cn'
export function getOwnContact(): string {
  const { at, email, phoneNumber } = currentUserStore
  if (!at) return ''
  if (!writesByPhone()) return email
  return phoneNumber && currentUserStore.getNoCountryCodeAccount()
}

/** Contact details that can't be answered, or attachments that are too large. */
export function findFault(
  contactInfo: string,
  images: readonly FeedbackAttachment[],
): 'contact' | 'images' | undefined {
  const isValid = writesByPhone() ? ValidateUtil._validatePhoneNumber : ValidateUtil._validateEmail
  if (!isValid(contactInfo)) return 'contact'
  return images.reduce((sum, { fileSize }) => sum + (fileSize || 0), 0) > mostBytes ? 'images' : undefined
}

/** For the cloud's statistics: how it went. */
function recordSubmitResults(contactInfo: string, isSuccess: boolean, message: string): void {
  const { at, phoneNumber, email, userRegion } = currentUserStore
  const sender = at
    ? { account: phoneNumber || email, region: userRegion }
    : { account: contactInfo, region: localeStore.locale.region }
  const batch = { events: [{ event: 'submitZendesk', eventTime: now(), eventData: { message, isSuccess, ...sender } }] }
  void attempt('submitZendesk', () =>
    at ? UserHttp.submitEventTrack(batch, at) : UserHttp.submitEventTrackWithoutAT(batch),
  )
}

export async function submitFeedback(wanted: Wanted, isUploadLog: boolean): Promise<void> {
  const { contact } = wanted.facts
  try {
    await upLoadTicket(wanted)
  } catch (error) {
    recordSubmitResults(contact, false, nameFailure(error))
    throw error
  }
  recordSubmitResults(contact, true, '')
  if (isUploadLog) sendLogBehind(contact, wanted.words)
}

/** The page doesn't wait for the log: the desk can ask for it again. */
export const sendLogBehind = (account: string, words: string): void =>
  void attempt('feedback log', () => sendRequestLog(account, words))
