import { LogUtil } from '../../core/log/LogUtil'
import { getSlot } from '../../core/registry'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { onNativeEvent } from '../../native/events'
import type { PluginEvents } from '../../native/pluginHost'
import { DynamicDeviceHolder, DynamicNavigateManager } from './pluginBridge'
import { type Outcome, type PluginRequestHandler, refuse } from './pluginRequests'
import { withoutSecrets } from './reach'

type Request = PluginEvents['onPluginRequest']

const failed = -1

/** Whether the params contain the user's token, which no plug-in may have, or send anywhere. */
const holdsToken = (params: object): boolean => {
  const { at } = currentUserStore
  return Boolean(at) && decodeLoosely(JSON.stringify(params)).includes(at)
}
/** Decodes "%41" and the like, also in texts that aren't valid addresses. */
const decodeLoosely = (text: string): string =>
  text.replace(/%([\da-f]{2})/gi, (_, code: string) => String.fromCharCode(parseInt(code, 16)))

/** Answers the requests of plug-ins. Each gets exactly one answer, even after a failure. */
export class dynamicDeviceManager {
  private static instance?: dynamicDeviceManager
  static getInstance(): dynamicDeviceManager {
    return (this.instance ??= new dynamicDeviceManager())
  }
  private handlers?: Promise<Record<string, PluginRequestHandler>>

  private constructor() {
    onNativeEvent('onPluginRequest', (request) => void this.serve(request))
  }

  private async findHandler(name: string): Promise<PluginRequestHandler | undefined> {
    this.handlers ??= Promise.all(getSlot('pluginRequests').map((load) => load())).then((groups) =>
      Object.assign({}, ...groups.flat()),
    )
    try {
      const handlers = await this.handlers
      return Object.hasOwn(handlers, name) ? handlers[name] : undefined
    } catch (error) {
      this.handlers = undefined // the next request tries again
      throw error
    }
  }

  /** Calls the handler of a request, unless the request is refused. */
  private async handle({ name, params = {} }: Request): Promise<Outcome> {
    if (holdsToken(params)) return refuse('INVALID_PARAMETERS', 'the token stays with the app')
    const holder = DynamicDeviceHolder.getInstance()
    const { deviceId } = holder
    const handler = await this.findHandler(name)
    if (deviceId !== holder.deviceId) return refuse('THING_NOT_FOUND', 'its page has gone')
    return handler ? handler(params) : refuse('INVALID_PARAMETERS', `the app doesn't serve ${name}`)
  }

  /** Answers a request, also after a failure. */
  async serve(request: Request): Promise<void> {
    if (!request?.extra?.promiseKey) return LogUtil.warn('dynamicDeviceManager no promiseKey in ', request?.name)
    let isAnswered = false
    try {
      const outcome = await this.handle(request)
      this.reply(request, outcome)
      isAnswered = true
      outcome.afterwards?.()
    } catch (error) {
      LogUtil.warn('dynamicDeviceManager ', request.name, ' ', (error as Error)?.message)
      if (!isAnswered) this.handleCacheErrorReply(request)
    }
  }

  /** Answers a request that has failed. */
  handleCacheErrorReply(request: Request): void {
    this.reply(request, { error: failed, msg: 'the app could not serve this request' })
  }

  /** Sends the answer to the plug-in, without any secrets. */
  private reply({ extra }: Request, { error = 0, msg = '', data }: Outcome): void {
    const answer = { extra: { promiseKey: extra.promiseKey }, error, msg }
    DynamicNavigateManager.getInstance().replyDispatchResult(
      data === undefined ? answer : { ...answer, data: withoutSecrets(data) },
    )
  }
}
