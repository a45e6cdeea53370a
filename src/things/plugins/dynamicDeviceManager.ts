import { LogUtil } from '../../core/log/LogUtil'
import { getSlot } from '../../core/registry'
import { onNativeEvent } from '../../native/events'
import type { PluginEvents } from '../../native/pluginHost'
import { DynamicNavigateManager } from './pluginBridge'
import { type Outcome, type PluginRequestHandler, refuse } from './pluginRequests'

type Request = PluginEvents['onPluginRequest']

const failed = -1

/** Serves what the pages of plug-ins ask. Every request is answered exactly once, however it ends. */
export class dynamicDeviceManager {
  private static instance?: dynamicDeviceManager
  static getInstance(): dynamicDeviceManager {
    return (this.instance ??= new dynamicDeviceManager())
  }
  private handlers?: Promise<Record<string, PluginRequestHandler>>

  private constructor() {
    onNativeEvent('onPluginRequest', (request) => void this.serve(request))
  }

  private async find(name: string): Promise<PluginRequestHandler | undefined> {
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

  async serve(request: Request): Promise<void> {
    if (!request?.extra?.promiseKey) return LogUtil.warn('dynamicDeviceManager nobody waits for ', request?.name)
    let isAnswered = false
    try {
      const handler = await this.find(request.name)
      const outcome = handler
        ? await handler(request.params ?? {})
        : refuse('INVALID_PARAMETERS', `the app doesn't serve ${request.name}`)
      this.reply(request, outcome)
      isAnswered = true
      outcome.afterwards?.()
    } catch (error) {
      LogUtil.warn('dynamicDeviceManager ', request.name, ' ', (error as Error)?.message)
      if (!isAnswered) this.handleCacheErrorReply(request)
    }
  }

  handleCacheErrorReply(request: Request): void {
    this.reply(request, { error: failed, msg: 'the app could not serve this request' })
  }

  private reply({ extra }: Request, { error = 0, msg = '', data }: Outcome): void {
    const answer = { extra: { promiseKey: extra.promiseKey }, error, msg }
    DynamicNavigateManager.getInstance().replyDispatchResult(data === undefined ? answer : { ...answer, data })
  }
}
