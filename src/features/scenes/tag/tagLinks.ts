import type { LinkHandler } from '../../../core/slots'
import { StorageKeys } from '../../../core/storage/StorageKeys'

const { QX_NFC_SCENE: mark } = StorageKeys

/** The text to write on a tag. */
export const toTag = (objectId: string): string => mark + objectId
/** The id on a tag that this app has written; nothing for other tags. */
const readTag = (content = ''): string | undefined =>
  content.startsWith(mark) ? content.slice(mark.length) : undefined

/** A tag that is held to the phone starts its scene. */
export const tagLinks: LinkHandler = {
  needsUser: true,
  takes: ({ tag }) => Boolean(readTag(tag)),
  open: async ({ tag }) => (await import('./runTag')).runTag(readTag(tag)!),
}
