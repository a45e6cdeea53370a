import { LogUtil } from '../../core/log/LogUtil'
import { CommonUtils } from '../../core/util/CommonUtils'
import { files } from '../../native/files'
import { nameFailure } from '../http/failure'
import { Fetch } from '../http/Fetch'
import { type Result, request, send } from '../http/request'

/** Address and form fields with which one file may be uploaded to the cloud's storage. */
export interface UploadForm {
  url: string
  fields: Record<string, string>
}
export const uploadTimeout = 180_000 // ms
const slot = request<{ bucket: string; name: string }, UploadForm>({ method: 'POST', path: 'UPLOAD_SLOT' })

/** Asks the cloud for permission to upload a file. */
export const uploadS3 = (bucket: string, name: string): Promise<Result<UploadForm>> => send(slot, { bucket, name })

/** Uploads a file with the form's fields. The file must come last, as the storage ignores fields after it. */
export function postForm(url: string, fields: UploadForm['fields'], file: string | Blob): Promise<Response> {
  const form = new FormData()
  for (const [name, value] of Object.entries(fields)) form.append(name, value)
  form.append('file', file)
  return Fetch(url, { method: 'POST', body: form }, uploadTimeout, true, { withOutJson: true })
}

/** Uploads the log of adding a device. True if that has worked. */
export async function uploadS3PairInfo(
  url: string,
  fields: UploadForm['fields'],
  pairFileNo: number,
  filePath: string,
  { progress }: { progress?(part: number): void } = {},
): Promise<boolean> {
  const { ok, status } = await postForm(url, fields, await files.readText(filePath))
  LogUtil.info('uploads ', 'pairing ', pairFileNo, ' ', status)
  if (ok) progress?.(1)
  return ok
}

interface Task {
  list: unknown[]
  handler(item: any): unknown
  sleepTime: number
}
const tasks = new Map<string, Task>()

/** Uploads the items of a task, until its list is empty. */
async function runTask(name: string): Promise<void> {
  for (let task = tasks.get(name); task?.list.length; task = tasks.get(name)) {
    const item = task.list.shift()
    const outcome = await Promise.resolve(item)
      .then(task.handler)
      .catch((error: unknown) => LogUtil.warn('uploads ', name, ' ', nameFailure(error)))
    if (outcome === false) LogUtil.info('uploads ', name, ' not taken')
    await CommonUtils.sleep(task.sleepTime)
  }
  tasks.delete(name)
}

/** Uploads the items of a list one after the other with `handler`. A later list of the same name replaces the rest. */
export function updateUploadTask<T>(
  name: string,
  list: readonly T[],
  handler: (item: T) => unknown,
  { sleepTime }: { sleepTime: number },
): void {
  const isRunning = tasks.has(name)
  tasks.set(name, { list: [...list], handler, sleepTime })
  if (!isRunning) void runTask(name)
}
/** Cancels all waiting uploads, as the user has signed out. */
export const dropUploads = (): void => {
  for (const task of tasks.values()) task.list = []
}
