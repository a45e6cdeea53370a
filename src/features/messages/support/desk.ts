import { requestTimeout } from '../../../core/config/connectivity'
import { CommonUtils } from '../../../core/util/CommonUtils'
import { toList } from '../../../core/util/outside'
import { ZenDesk } from '../../../connectivity/user/ZenDesk'
import { type ZenDeskComment, ZenDeskModel, type ZenDeskRequest, type ZenDeskUpload } from '../../../native/push'

const maxUploadTime = 180_000 // ms

/** Asks the support desk as the signed-in user. Each step has its own time limit, so that nothing is sent after a failure. */
async function askDesk<T>(work: () => Promise<T>, timeout = requestTimeout): Promise<T> {
  await CommonUtils.timeoutCall(ZenDesk.ensureIdentity, requestTimeout)
  return CommonUtils.timeoutCall(work, timeout)
}

/** The comments of a request, and the users who wrote them. */
export interface Conversation {
  userList: { id: string | number; name: string; isAgent: boolean }[]
  commentList: ZenDeskComment[]
}

/** The support desk: everything that the app asks of it goes through here. */
export const desk = {
  getRequests: (): Promise<ZenDeskRequest[]> => askDesk(() => ZenDeskModel.getRequests()),
  async getComments(requestId: string | number): Promise<Conversation> {
    const { userList, commentList } = await askDesk(() => ZenDeskModel.getCommentsByRequestId(requestId))
    return { userList: toList(userList), commentList: toList(commentList) }
  },
  upload: (uri: string, fileName: string, fileType: string): Promise<ZenDeskUpload> =>
    askDesk(() => ZenDeskModel.uploadDataWithFilePath(uri, fileName, fileType), maxUploadTime),
  createRequest: (subject: string, description: string, uploads: ZenDeskUpload[]): Promise<{ id: string | number }> =>
    askDesk(() => ZenDeskModel.createRequest(subject, description, uploads)),
  addComment: (
    requestId: string | number,
    text: string,
    uploads: ZenDeskUpload[] = [],
  ): Promise<{ id: string | number }> => askDesk(() => ZenDeskModel.addCommentWithRequestId(requestId, text, uploads)),
}
