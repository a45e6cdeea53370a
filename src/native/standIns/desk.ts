import { base64 } from '@scure/base'
import type { ZenDeskModel, ZenDeskUpload } from '../push'
import { getFileUrl } from './files'
import { callSimulator } from './simulator'

/** The user who writes to the support team. */
let identity = ''

/** Makes a function that sends this operation to the simulator, for the user who writes. */
const createOperation =
  (operation: keyof ZenDeskModel) =>
  <T>(...args: unknown[]): Promise<T> =>
    callSimulator(`/sim/native/ZenDeskModel/${operation}`, { args: [identity, ...args] })

/** Passes messages to the simulated support team, which answers from the simulator's panel. */
export const deskStandIn: ZenDeskModel = {
  setIdentity: async (zendeskID) => void (identity = zendeskID),
  registNotification: (zendeskPushID) =>
    void createOperation('registNotification')(zendeskPushID).catch(() => undefined),
  unRegistNotification: async () => undefined,
  createRequest: createOperation('createRequest'),
  getRequests: createOperation('getRequests'),
  getCommentsByRequestId: createOperation('getCommentsByRequestId'),
  addCommentWithRequestId: createOperation('addCommentWithRequestId'),
  async uploadDataWithFilePath(uri, name, type): Promise<ZenDeskUpload> {
    const content = await (await fetch(await getFileUrl(uri))).arrayBuffer()
    return createOperation('uploadDataWithFilePath')(name, type, base64.encode(new Uint8Array(content)))
  },
}
