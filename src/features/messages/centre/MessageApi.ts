import { request, send } from '../../../connectivity/http/request'
import type { Result } from '../../../core/result'
import type { MainType, Message } from './message'

interface MessagePage {
  messageList: Message[]
  /** Until when the user has seen this list, on whichever phone. */
  viewedAt?: number
}

const requests = {
  list: request<{ type: MainType; num: number; from: number }, MessagePage>({
    method: 'GET',
    path: 'MESSAGE_LIST',
  }),
  view: request<{ type: MainType }>({ method: 'POST', path: 'MESSAGE_VIEW' }),
  clean: request({ method: 'POST', path: 'MESSAGE_CLEAN' }),
}

export const MessageApi = {
  /** Reads messages that are older than `from`, newest first. */
  getMessageList: (type: MainType, num: number, from: number): Promise<Result<MessagePage>> =>
    send(requests.list, { type, num, from }),
  /** Marks this list as seen in the cloud. Fails if the cloud refuses. */
  async viewMessageList(type: MainType): Promise<void> {
    const reply = await send(requests.view, { type })
    if (reply.error !== 0) throw reply
  },
  /** Deletes all of the user's messages. */
  cleanMessageList: (): Promise<Result> => send(requests.clean, {}),
}
