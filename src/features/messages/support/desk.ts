import { requestTimeout } from '../../../core/config/connectivity'
import { CommonUtils } from '../../../core/util/CommonUtils'
import { toList } from '../../../core/util/outside'
import { ZenDesk } from '../../../connectivity/user/ZenDesk'
import { type ZenDeskComment, ZenDeskModel, type ZenDeskRequest, type ZenDeskUpload } from '../../../native/push'
import { makeOnce } from '../../../things/changes/makeOnce'

const longestUpload = 180_000 // ms

/**
 * As whoever is here now, and never as the last one; a desk that says nothing has failed. Each step has its own time, so
 * that nothing is sent once the page has said that it wasn't.
 */
async function ask<T>(work: () => Promise<T>, longest = requestTimeout): Promise<T> {
  await CommonUtils.timeoutCall(ZenDesk.ensureIdentity, requestTimeout)
  return CommonUtils.timeoutCall(work, longest)
}

export interface Conversation {
  userList: { id: string | number; name: string; isAgent: boolean }[]
  commentList: ZenDeskComment[]
}
/** What had been written when somebody last looked, by request: what comes after a lost answer is then known as new. */
const seen = new Map<string, readonly Pick<ZenDeskComment, 'id'>[]>()

/** The support desk: everything that the app asks of it goes through here. */
export const desk = {
  getRequests: (): Promise<ZenDeskRequest[]> => ask(() => ZenDeskModel.getRequests()),
  async getComments(requestId: string | number): Promise<Conversation> {
    const { userList, commentList } = await ask(() => ZenDeskModel.getCommentsByRequestId(requestId))
    const comments = toList<ZenDeskComment>(commentList)
    seen.set(
      String(requestId),
      comments.map(({ id }) => ({ id })),
    )
    return { userList: toList(userList), commentList: comments }
  },
  upload: (uri: string, fileName: string, fileType: string): Promise<ZenDeskUpload> =>
    ask(() => ZenDeskModel.uploadDataWithFilePath(uri, fileName, fileType), longestUpload),

  /** `wish` is the same for each try of one page: when only the answer was lost, there is one request all the same. */
  createRequest: (
    wish: object,
    known: readonly { id: string | number }[],
    { subject, description, uploads }: { subject: string; description: string; uploads: ZenDeskUpload[] },
  ): Promise<{ id: string | number }> =>
    makeOnce<{ id: string | number; subject?: string; description?: string }>(wish, {
      known,
      read: desk.getRequests,
      isIt: (request) => request.subject === subject && request.description === description,
      make: () => ask(() => ZenDeskModel.createRequest(subject, description, uploads)),
    }),
  /** The same for a comment. */
  async addComment(
    wish: object,
    requestId: string | number,
    text: string,
    uploads: ZenDeskUpload[] = [],
  ): Promise<{ id: string | number }> {
    const read = async () => (await desk.getComments(requestId)).commentList
    return makeOnce<{ id: string | number; body?: string }>(wish, {
      known: seen.get(String(requestId)) ?? (await read()),
      read,
      isIt: ({ body }) => body === text,
      make: () => ask(() => ZenDeskModel.addCommentWithRequestId(requestId, text, uploads)),
    })
  },
}
