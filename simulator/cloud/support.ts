import { createHash } from 'node:crypto'
import type { IncomingMessage } from 'node:http'
import { V1ApiPaths } from '../../src/connectivity/http/paths'
import type { ZenDeskComment, ZenDeskRequest, ZenDeskUpload } from '../../src/native/push'
import { type CloudFile, ok, refuse } from '../http/Api'
import { isSigned } from '../http/signature'
import { ofWorld } from '../world/ofWorld'
import type { Account } from '../world/types'
import type { World } from '../world/World'

/** What goes wrong at the desk, set on the panel. */
export type DeskFault = 'silent' | 'request' | 'upload'

/** A file that was attached to a message. */
interface DeskFile {
  name: string
  type: string
  content: Buffer
}
/** A request of a user, with the messages about it. */
interface DeskRequest extends ZenDeskRequest {
  identity: string
  comments: (Omit<ZenDeskComment, 'attachments'> & { attachments: ZenDeskUpload[] })[]
}
/** A log that a phone has sent, with what its user wrote. */
interface DeskLog {
  title: string
  content: string
  file: string
  size: number
}
/** The ids with which the app signs in to the desk, and gets notices from it. */
interface Identity {
  zendeskID: string
  zendeskPushID: string
}

// The two authors of messages: the desk, and the user who has written to it.
const agent = { id: 1, name: 'Orvane', isAgent: true }
const writer = { id: 2, name: 'You', isAgent: false }
const day = 86_400_000

/** Computes the desk's ids for an account, or for a phone without one. They are always the same. */
const createIdentity = (kind: string, id: string): Identity => {
  const digest = createHash('sha256').update(`${kind} ${id}`).digest('hex')
  return { zendeskID: digest.slice(0, 24), zendeskPushID: digest.slice(24, 48) }
}

/** The support desk with its requests and answers. */
class SupportDesk {
  readonly requests: DeskRequest[] = []
  readonly logs: DeskLog[] = []
  fault?: DeskFault | undefined
  private readonly files = new Map<string, DeskFile>()
  /** Accounts by identity, for notices. */
  private readonly owners = new Map<string, Account>()
  private lastId = 0
  /** Accounts of the demo homes, which have one request from the start. */
  private readonly regulars: ReadonlySet<Account>
  constructor(private readonly world: World) {
    this.regulars = new Set(world.accounts)
  }

  /** The id of the newest request of all users. */
  get lastTicket(): string | undefined {
    return this.requests[0] && String(this.requests[0].id)
  }

  /** Returns the ids of the user, or of the phone before the sign-in. */
  identify(account: Account | undefined, imei: string): Identity {
    if (!account) return createIdentity('phone', imei)
    if (this.regulars.has(account)) this.getFirst(account)
    const identity = createIdentity('account', account.apikey)
    this.owners.set(identity.zendeskID, account)
    return identity
  }
  /** The user's first request. It is created with an answer if there is none. */
  getFirst(account: Account): DeskRequest {
    const { zendeskID } = createIdentity('account', account.apikey)
    const known = this.requests.findLast(({ identity }) => identity === zendeskID)
    if (known) return known
    this.owners.set(zendeskID, account)
    const request = this.create(zendeskID, 'The lamp blinks', 'Since yesterday my desk lamp blinks when it is off.', [])
    this.addComment(
      request,
      agent.id,
      'Some switches let a little current through. Does it stop without the switch?',
      [],
    )
    request.comments.forEach((comment, place) => (comment.createTime = this.world.clock.now() - (3 - place) * day))
    return Object.assign(request, { status: 'pending', updateTime: this.world.clock.now() - 2 * day })
  }

  /** Stores a file. Returns the token with which it can be read. */
  storeFile(file: DeskFile): ZenDeskUpload {
    const token = `f${++this.lastId}`
    this.files.set(token, file)
    return { token }
  }
  getFile = (token: string): DeskFile | undefined => this.files.get(token)
  /** Keeps a log that a phone has sent, for the panel. */
  storeLog(title: string, content: string, archive: Buffer): void {
    const { token } = this.storeFile({ name: 'log.zip', type: 'application/zip', content: archive })
    this.logs.unshift({ title, content, file: token, size: archive.length })
    this.world.tell('panel', {})
  }

  /** Opens a new request with the user's first message. */
  create(identity: string, subject: string, description: string, attachments: ZenDeskUpload[]): DeskRequest {
    const now = this.world.clock.now()
    const id = ++this.lastId
    const request: DeskRequest = {
      id,
      identity,
      subject,
      description,
      status: 'new',
      createTime: now,
      updateTime: now,
      comments: [],
    }
    this.requests.unshift(request)
    this.addComment(request, writer.id, description, attachments)
    return request
  }
  /** Finds a request of this user. Throws if there is none with this id. */
  find(identity: string, id: unknown): DeskRequest {
    const found = this.requests.find((request) => request.identity === identity && String(request.id) === String(id))
    if (!found) throw new Error('The desk knows no such request')
    return found
  }
  /** Adds a message to a request, from its user or from the desk. */
  addComment(request: DeskRequest, authorId: number, body: string, attachments: ZenDeskUpload[]): { id: number } {
    const createTime = this.world.clock.now()
    const id = ++this.lastId
    request.comments.push({ id, body, attachments, createTime, authorId })
    request.updateTime = createTime
    request.lastComment = { id, isAgent: authorId === agent.id }
    if (authorId === writer.id && request.status !== 'new') request.status = 'open'
    this.world.tell('panel', {})
    return { id }
  }

  /** Answers or closes a request, and tells the user's phones. */
  answer(
    id: unknown,
    { body, file, status }: { body?: string; file?: DeskFile; status?: DeskRequest['status'] },
  ): void {
    const request = this.requests.find((one) => String(one.id) === String(id))
    if (!request) return
    if (body || file) this.addComment(request, agent.id, body ?? '', file ? [this.storeFile(file)] : [])
    request.status = status ?? 'pending'
    request.updateTime = this.world.clock.now()
    const account = this.owners.get(request.identity)
    if (account) this.world.tell('answered', { account, request })
    this.world.tell('panel', {})
  }

  /** The requests of this user, as the phone gets them. */
  list = (identity: string): ZenDeskRequest[] =>
    this.requests
      .filter((request) => request.identity === identity)
      .map(({ comments: _, identity: __, ...request }) => request)

  /** Returns the messages of a request with links to their files, and their authors. */
  readComments(identity: string, id: unknown, host: string) {
    const toAttachment = ({ token }: ZenDeskUpload) => {
      const { name, type } = this.getFile(token)!
      return { contentUrl: getFileLink(host, token, name), contentType: type }
    }
    const commentList = this.find(identity, id).comments.map(({ attachments, ...comment }): ZenDeskComment => ({
      ...comment,
      attachments: attachments.map(toAttachment),
    }))
    return { userList: [agent, writer], commentList }
  }
}

const filePath = '/desk/file'
/** The address at which a phone can load an attached file. */
export const getFileLink = (host: string, token: string, name: string): string =>
  `http://${host}/region/us${filePath}?token=${token}&name=${encodeURIComponent(name)}`

/** Returns the support desk of a simulated world. */
export const getSupportDesk = ofWorld((world) => new SupportDesk(world))

/** The part of `FormData` used here; the phones' type of this name lacks it. */
interface Form {
  get(name: string): unknown
}
/** Reads the parts of a form that has come as text, one character for each byte. */
export const readForm = ({ headers }: IncomingMessage, form: string): Promise<Form> =>
  new Response(Buffer.from(form, 'latin1'), {
    headers: { 'content-type': headers['content-type']! },
  }).formData() as Promise<unknown> as Promise<Form>
/** Reads the file in this part of a form. */
export const readFile = async (form: Form, name: string): Promise<Buffer> =>
  Buffer.from(await (form.get(name) as File).arrayBuffer())

/** Lets the cloud accept the ids, logs and files that phones exchange with the support desk. */
const support: CloudFile = (api) => {
  const desk = getSupportDesk(api.world)
  // Returns the ids by which the support desk knows the user and the phone.
  api.on(
    'GET',
    'GET_ZENDESKID_ZENDESKPUSHID',
    ({ account, fields }) => ok(desk.identify(account, fields['imei'])),
    'either',
  )
  // Receives a log that the app sends to the support desk.
  api.onPath('POST', V1ApiPaths.FEEDBACK_SUFFIX, async ({ request, fields }) => {
    const form = await readForm(request, fields['form'])
    const text = form.get('jsonlog') as string
    if (!isSigned(request.headers.authorization ?? '', text)) return refuse(401, 'signature not accepted')
    const { title, content } = JSON.parse(text)
    desk.storeLog(title, content, await readFile(form, 'filelog'))
    return ok()
  })
  api.world.listen((event, payload) => {
    if (event !== 'bucket' || payload.name !== 'user-feedback') return
    void readForm(payload.request, payload.form).then(async (form) =>
      desk.storeLog('For a request', '', await readFile(form, 'file')),
    )
  })
  api.onPath('GET', filePath, ({ fields }) => {
    const file = desk.getFile(fields['token'])
    return file ? { error: 0, file } : refuse(404, 'no such file')
  })
}

export default support
