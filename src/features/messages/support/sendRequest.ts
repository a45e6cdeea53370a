import { sendRequestLog } from '../../../connectivity/uploads/feedbackLog'
import { UserHttp } from '../../../connectivity/user/UserHttp'
import { nameFailure } from '../../../core/errors/nameFailure'
import { attempt } from '../../../core/launch/attempt'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { localeStore } from '../../../core/session/LocaleStore'
import { now } from '../../../core/util/now'
import { toNumber, toText } from '../../../core/util/outside'
import { ValidateUtil } from '../../../core/util/ValidateUtil'
import type { ZenDeskComment, ZenDeskRequest } from '../../../native/push'
import { sendOnce } from '../../../things/changes/makeOnce'
import { type FeedbackAttachment, maxTotalBytes, uploadAttachments } from './attachments'
import { desk } from './desk'
import type { FeedbackOption } from './FeedbackOptionUtil'
import { type ReportFacts, writeReport } from './report'
import { type FeedbackTicket, tickets } from './tickets'

type Id = FeedbackTicket['id']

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
  const uploads = await uploadAttachments(images)
  await tickets.showStored() // an older request may have the same words
  const known = tickets.list.map(({ id }) => String(id))
  const isIt = (one: ZenDeskRequest) => one.description === description && !known.includes(String(one.id))
  const send = async () => {
    await desk.createRequest(subject, description, uploads)
    return { error: 0 }
  }
  await sendOnce(send, async () => (await desk.getRequests()).some(isIt))
  void tickets.loadAgain()
}

/** Finds a comment with this text that is newer than the comment `last`. */
async function findComment(id: Id, text: string, last: Id | undefined): Promise<ZenDeskComment | undefined> {
  const { commentList } = await desk.getComments(id)
  const known = commentList.find((one) => String(one.id) === String(last))
  const isNew = ({ createTime }: ZenDeskComment) => known && toNumber(createTime) > toNumber(known.createTime)
  return commentList.find((one) => isNew(one) && toText(one.body).trim() === text.trim())
}
/** Adds the user's comment to a request. `isEnded`: the user calls the request solved with it. */
export async function addComment(
  id: Id,
  text: string,
  { isEnded = false, images = [] }: { isEnded?: boolean; images?: readonly FeedbackAttachment[] } = {},
): Promise<void> {
  const uploads = await uploadAttachments(images)
  const last = tickets.find(id)?.lastCommentId
  let comment: { id: Id } | undefined
  const send = async () => {
    comment = await desk.addComment(id, text, uploads)
    return { error: 0 }
  }
  const hasArrived = async () => {
    comment = await findComment(id, text, last)
    return comment !== undefined
  }
  await sendOnce(send, hasArrived)
  await tickets.setEnded(id, isEnded)
  await tickets.setSameOrderMsg(id, comment!.id)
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
