import { files } from '../files'
import { phone } from '../phone'
import type { ZenDeskComment, ZenDeskModel, ZenDeskRequest, ZenDeskUpload } from '../push'
import { getFileUrl } from './files'

type Request = ZenDeskRequest & { comments: ZenDeskComment[] }

const agent = { id: 1, name: 'Orvane', isAgent: true }
const user = { id: 2, name: '', isAgent: false }
const greetings = {
  en: 'Thanks for writing to us. We will look into it and answer here.',
  zh: '感谢您的反馈，我们会尽快查看并在此回复。',
  ar: 'شكرًا لمراسلتنا. سننظر في الأمر ونرد عليك هنا.',
}
const getPath = () => `${files.documentPath}/desk.json`

let identity = ''
let requestsByIdentity: Promise<Record<string, Request[]>> | undefined

async function getOwn(): Promise<Request[]> {
  requestsByIdentity ??= files.readText(getPath()).then(JSON.parse, () => ({}))
  return ((await requestsByIdentity)[identity] ??= [])
}
const save = async () => files.writeText(getPath(), JSON.stringify(await requestsByIdentity))

async function find(id: unknown): Promise<Request> {
  const found = (await getOwn()).find((request) => String(request.id) === String(id))
  if (!found) throw new Error('The desk knows no such request')
  return found
}

function write(request: Request, authorId: number, body: string, uploads: ZenDeskUpload[] = []): ZenDeskComment {
  const attachments = uploads.map(({ token }) => ({
    contentUrl: token,
    contentType: /^data:([^;,]*)/.exec(token)?.[1] ?? '',
  }))
  const id = Number(`${request.id}${request.comments.length}`)
  const comment = { id, body, attachments, createTime: Date.now(), authorId }
  request.comments.push(comment)
  request.updateTime = comment.createTime
  return comment
}

/** A support desk in the browser: it keeps what users write, and thanks them. */
export const deskStandIn: ZenDeskModel = {
  setIdentity: async (zendeskID) => void (identity = zendeskID),
  registNotification: () => undefined,
  unRegistNotification: async () => undefined,
  async createRequest(subject, description, attachments) {
    const own = await getOwn()
    const now = Date.now()
    const request: Request = {
      id: own.length + 1,
      subject,
      description,
      status: 'open',
      createTime: now,
      updateTime: now,
      comments: [],
    }
    own.unshift(request)
    write(request, user.id, description, attachments)
    write(request, agent.id, greetings[phone.language.slice(0, 2) as 'en'] ?? greetings.en)
    await save()
    return { id: request.id }
  },
  getRequests: async () => (await getOwn()).map(({ comments: _, ...request }) => request),
  getCommentsByRequestId: async (id) => ({ userList: [agent, user], commentList: [...(await find(id)).comments] }),
  async addCommentWithRequestId(requestId, text, attachments) {
    const { id } = write(await find(requestId), user.id, text, attachments)
    await save()
    return { id }
  },
  async uploadDataWithFilePath(uri, _name, type) {
    const content = await (await fetch(await getFileUrl(uri))).blob()
    return new Promise((done, fail) => {
      const reader = new FileReader()
      reader.onload = () => done({ token: reader.result as string })
      reader.onerror = () => fail(reader.error)
      reader.readAsDataURL(new Blob([content], { type }))
    })
  },
}
