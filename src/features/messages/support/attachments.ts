import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { MediaModule, type PickedFile } from '../../../native/media'
import { phone } from '../../../native/phone'
import { files } from '../../../native/files'
import type { ZenDeskUpload } from '../../../native/push'
import { mayPickFiles } from '../../../ui/permissions/mayPickFiles'
import { desk } from './desk'

/** A picture or a video that the user sends to the support desk. */
export interface FeedbackAttachment {
  uri: string
  fileName: string
  fileType: string
  /** Bytes. */
  fileSize: number
}
export const maxAttachments = 2
/** How large all files of one message may be together. */
export const maxTotalBytes = 15_728_640

/** Whether a file is a video. */
export const isVideo = (name: string, type = ''): boolean =>
  /\.(mp4|mov)/i.test(name) || name.includes('video') || /mp4|mov|video/i.test(type)

/** Whether a file is a document, which only other apps can show. */
export const isDocument = (name: string, type = ''): boolean =>
  /^(application\/(?!octet-stream)|text\/)/.test(type) && !isPictureFile(name) && !isVideo(name, type)

/** Whether two attachments are the same file. Compares size and name, too, as galleries may make a new copy each time. */
export const isSameFile = (a: FeedbackAttachment, b: FeedbackAttachment): boolean =>
  a.uri === b.uri || (a.fileSize > 0 && a.fileSize === b.fileSize && a.fileName === b.fileName)

/** Decodes a file's address or name. Some galleries hand over a text that only looks encoded. */
export function decode(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}
const isPictureFile = (uri: string): boolean => /\.(png|jpe?g|gif|webp|hei[cf]|bmp)/i.test(uri)

/** Reads the file's size if the gallery gives none. */
const getSize = async (uri: string): Promise<number> => {
  if (!phone.isIOS) return 0
  const file = await files.stat(decode(uri).replace(/^file:\/\//, '')).catch(() => undefined)
  return file?.size ?? 0
}

/** Describes a file from the phone's gallery, which may leave out its name, type or size. */
export async function toAttachment(picked: Partial<PickedFile>): Promise<FeedbackAttachment | undefined> {
  const { uri } = picked
  if (!uri) return undefined
  const place = decode(uri)
  return {
    uri: place.includes('com.miui.gallery.open') && picked.fileName ? decode(picked.fileName) : place,
    fileName: picked.fileName || uri.slice(uri.lastIndexOf('/') + 1),
    fileType: picked.type || (isPictureFile(uri) ? 'image/jpeg' : 'video/mp4'),
    fileSize: Number(picked.fileSize) || (await getSize(uri)),
  }
}

export interface PickOptions {
  kind: 'photo' | 'mixed'
  /** Shows no message of the app's own if the phone's question about access was refused. */
  isExplained?: boolean
}

/** Lets the user choose a file; undefined when they cancel or the phone refuses. */
export async function pickAttachment(options: PickOptions): Promise<FeedbackAttachment | undefined> {
  try {
    if (!(await mayPickFiles(options.isExplained))) return undefined
    const [picked] = await MediaModule.pickFiles({ kind: options.kind, limit: 1 })
    return picked && (await toAttachment(picked))
  } catch (error) {
    LogUtil.warn('attachments ', nameFailure(error))
    return undefined
  }
}

/** Uploads all attachments at once. If one fails, all fail. */
export const uploadAttachments = (attachments: readonly FeedbackAttachment[]): Promise<ZenDeskUpload[]> =>
  Promise.all(attachments.map(({ uri, fileName, fileType }) => desk.upload(uri, fileName, fileType)))
