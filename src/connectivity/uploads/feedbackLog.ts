import { LogUtil } from '../../core/log/LogUtil'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import type { Result } from '../../core/result'
import { files } from '../../native/files'
import { phone } from '../../native/phone'
import { getCommonV1Params } from '../http/CommonRequestParams'
import { getHttpContext } from '../http/context'
import { Fetch } from '../http/Fetch'
import { V1ApiPaths } from '../http/paths'
import { createBeforeLoginPostV1Header } from '../http/RequestHeaders'
import { describeStorage } from './describeStorage'
import { getFormType, toFilePart } from './filePart'
import { uploadTimeout, postForm, type UploadForm, uploadS3 } from './uploads'

const archiveType = 'application/octet-stream'

interface Report {
  title: string
  /** The user's own words. */
  content: string
}

/** Titles an uploaded log, so that the support desk finds it by version, region and account. */
export const getLogTitle = ({ region = '', account = '' }: { region?: string; account?: string }): string =>
  `Version:${phone.appVersion}-${region} ,account :${account}`

/** Sends the log to the cloud. Rejects when there is none. */
export async function uploadLogFile({ title, content }: Report): Promise<Result> {
  await describeStorage()
  const path = await LogUtil.getLogFile()
  if (!path) throw new Error('There is no log')
  const size = String(await LogUtil.getFileSize(path))
  const { at, email, phoneNumber } = currentUserStore
  const username = at ? email || phoneNumber : '' // the name stays in the store after a sign-out
  const params = getCommonV1Params({ username, title, content, size })
  const body = new FormData()
  body.append('filelog', await toFilePart(path, 'logFile.zip', archiveType))
  body.append('jsonlog', JSON.stringify(params))
  const { 'Content-type': _, ...headers } = await createBeforeLoginPostV1Header(params)
  const url = getHttpContext().config.v1ota + V1ApiPaths.FEEDBACK_SUFFIX
  return Fetch(url, { method: 'POST', headers: { ...headers, ...getFormType() }, body }, uploadTimeout)
}

/** Uploads the log with the user's feedback to the cloud's storage. True if that has worked. */
export async function uploadS3Log(
  url: string,
  fields: UploadForm['fields'],
  { title, content, progress }: Report & { progress?(part: number): void },
): Promise<boolean> {
  const note = `${files.documentPath}/feedback.txt`
  await files.writeText(note, `${title}\n\n${content}\n`)
  const path = await LogUtil.getLogFile([note]).finally(() => files.remove(note))
  if (!path) return false
  const { ok, status } = await postForm(url, fields, await toFilePart(path, 'logFile.zip', archiveType))
  LogUtil.info('uploads ', 'log ', status)
  if (ok) progress?.(1)
  return ok
}

/** Uploads the log for a request to the support desk, in the background. A failure is only logged. */
export async function sendRequestLog(account: string, content: string): Promise<void> {
  const slot = await uploadS3('orvane-app', 'user-feedback')
  if (slot?.error !== 0 || !slot.data) return LogUtil.warn('uploads ', 'no place for the log ', slot?.error)
  const title = getLogTitle({ region: currentUserStore.userRegion, account })
  await uploadS3Log(slot.data.url, slot.data.fields, { title, content })
}
