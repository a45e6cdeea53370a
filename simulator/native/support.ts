import { type DeskFault, getSupportDesk } from '../cloud/support'
import type { NativeCall, NativeFile } from '../http/sim'
import { panelCommands } from '../panel/commands'
import type { World } from '../world/World'

/** An answer of the support desk, as the panel sends it. */
interface AgentFields {
  id: string
  body?: string
  file?: { name: string; type: string; content: string }
  status?: 'pending' | 'solved' | 'closed'
}
// The panel's commands for the support desk: let its requests fail, and answer the user in place of its agents.
Object.assign(panelCommands, {
  deskFault: (world: World, { fault }: { fault?: DeskFault }) => void (getSupportDesk(world).fault = fault),
  deskAnswer: (world: World, { id, file, ...answer }: AgentFields) =>
    getSupportDesk(world).answer(id, {
      ...answer,
      ...(file && { file: { ...file, content: Buffer.from(file.content, 'base64') } }),
    }),
})

/** The answer that never comes. */
const silence = new Promise<never>(() => undefined)

/** Wraps an operation of the app: passes it the user's id at the support desk. It fails without the internet. */
const withIdentity =
  (work: (call: NativeCall, identity: string) => unknown, fault?: DeskFault) =>
  (call: NativeCall): unknown => {
    const { world, host, args } = call
    const desk = getSupportDesk(world)
    const [identity] = args
    if (desk.fault === 'silent') return silence
    if (world.isOffline(host)) throw new Error('The desk can’t be reached')
    if (!identity) throw new Error('The desk doesn’t know who asks')
    if (fault && desk.fault === fault) throw new Error('Refused on the panel')
    return work(call, identity)
  }

/** The support desk: the app's requests, and the answers from the panel. */
const support: NativeFile = {
  ZenDeskModel: {
    /** Lets the desk send a notice to this phone when it answers. */
    registNotification: () => undefined,
    createRequest: withIdentity(({ world, args: [, subject, description, attachments] }, identity) => {
      const { id } = getSupportDesk(world).create(identity, subject, description, attachments)
      return { id }
    }, 'request'),
    getRequests: withIdentity(({ world }, identity) => getSupportDesk(world).list(identity)),
    getCommentsByRequestId: withIdentity(({ world, host, args: [, id] }, identity) =>
      getSupportDesk(world).readComments(identity, id, host!),
    ),
    addCommentWithRequestId: withIdentity(({ world, args: [, id, text, attachments] }, identity) => {
      const desk = getSupportDesk(world)
      return desk.addComment(desk.find(identity, id), 2, text, attachments)
    }, 'request'),
    uploadDataWithFilePath: withIdentity(
      ({ world, args: [, name, type, content] }) =>
        getSupportDesk(world).storeFile({ name, type, content: Buffer.from(content, 'base64') }),
      'upload',
    ),
  },
  /** What the panel shows of the support desk. */
  SupportPanel: {
    getState({ world }) {
      const { requests, logs, fault } = getSupportDesk(world)
      return { requests, logs, fault }
    },
  },
}
export default support
