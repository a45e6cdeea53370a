import { sendRequestLog } from '../../../connectivity/uploads/feedbackLog'
import { UserHttp } from '../../../connectivity/user/UserHttp'
import { nameFailure } from '../../../core/errors/nameFailure'
import { attempt } from '../../../core/launch/attempt'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { localeStore } from '../../../core/session/LocaleStore'
import { now } from '../../../core/util/now'
import { ValidateUtil } from '../../../core/util/ValidateUtil'
import { type FeedbackAttachment, maxTotalBytes, uploadAttachments } from './attachments'
import { desk } from './desk'
import type { FeedbackOption } from './FeedbackOptionUtil'
import { type ReportFacts, writeReport } from './report'
import { tickets } from './tickets'

/** A request to the support desk, before it is sent. */
interface RequestDraft {
  types: readonly (FeedbackOption | undefined)[]
  words: string
  images: readonly FeedbackAttachment[]
  facts: Omit<ReportFacts, 'types'>
}

/** Opens a request at the support desk. */
export async function upLoadTicket({ types, words, images, facts }: RequestDraft): Promise<void> {
  const chosen = types.filter((option) => option !== undefined)
  const subject = chosen.map(({ name }) => name).join(' · ')
  const description = writeReport(words, { ...facts, types: types.map((option) => option?.key) })
  await desk.createRequest(subject, description, await uploadAttachments(images))
  void tickets.loadAgain()
}

/** Whether the user is reached by phone: in region "cn" accounts are phone numbers. */
export const writesByPhone = (): boolean => Boolean(currentUserStore.at) && currentUserStore.userRegion === 'cn'
/** The signed-in user's address or number, with which the form begins. */
export function getOwnContact(): string {
  const { at, email, phoneNumber } = currentUserStore
  if (!at) return ''
  if (!writesByPhone()) return email
  return phoneNumber && currentUserStore.getNoCountryCodeAccount()
}

/** What is wrong with a request: contact details that can't be right, or attachments that are too large. */
export function findFault(
  contactInfo: string,
  images: readonly FeedbackAttachment[],
): 'contact' | 'images' | undefined {
  const isValid = writesByPhone() ? ValidateUtil._validatePhoneNumber : ValidateUtil._validateEmail
  if (!isValid(contactInfo)) return 'contact'
  return images.reduce((sum, { fileSize }) => sum + (fileSize || 0), 0) > maxTotalBytes ? 'images' : undefined
}

/** Reports to the cloud's statistics whether a request could be sent. */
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

/** Sends a request, and the app's log if the user wants that. */
export async function submitFeedback(draft: RequestDraft, isUploadLog: boolean): Promise<void> {
  const { contact } = draft.facts
  try {
    await upLoadTicket(draft)
  } catch (error) {
    recordSubmitResults(contact, false, nameFailure(error))
    throw error
  }
  recordSubmitResults(contact, true, '')
  if (isUploadLog) sendLogBehind(contact, draft.words)
}

/** Sends the app's log in the background: if that fails, the desk can ask for it again. */
export const sendLogBehind = (account: string, words: string): void =>
  void attempt('feedback log', () => sendRequestLog(account, words))
