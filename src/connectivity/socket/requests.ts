import { LogUtil } from '../../core/log/LogUtil'
import { createSequence } from '../../core/util/identifiers'

type Fields = Record<string, unknown>
/** The device a request is for. */
export interface Target {
  deviceid: string
  /** Of the device's owner. */
  apikey: string
}

const timeouts = { default: 6000, update: 10_000, cameraOffer: 20_000 }

/** A message to the cloud. Its fields go out in the order in which they stand here. */
export class WsRequest {
  data: Fields
  timeOut: number
  /** While no connection is there, a later request with the same flag takes this one's place. */
  cacheFlag?: string

  constructor(fields: Fields = {}, timeOut: number = timeouts.default) {
    this.timeOut = timeOut
    this.data = { sequence: createSequence(), userAgent: 'app', ...fields }
  }
  getSequence(): string {
    return String(this.data['sequence'])
  }
  getDSequence(): unknown {
    return this.data['d_seq']
  }
  getData(): string {
    try {
      return JSON.stringify(this.data)
    } catch (error) {
      LogUtil.error(`WsRequest ${String(this.data['action'])}: ${(error as Error).name}`)
      return ''
    }
  }
}

const command = (action: string, { deviceid, apikey }: Target, params: Fields, selfApikey: string): Fields => ({
  action,
  deviceid,
  apikey,
  selfApikey,
  params,
})

export class WsUpdateRequest extends WsRequest {
  constructor(thing: Target, params: Fields, selfApikey: string, timeOut: number = timeouts.update) {
    super(command('update', thing, params, selfApikey), timeOut)
  }
}

/** For the offer that opens a camera's picture, which cameras take their time to answer. */
export class WsUpdateRequestLegacy extends WsUpdateRequest {
  constructor(thing: Target, params: Fields, selfApikey: string) {
    super(thing, params, selfApikey, timeouts.cameraOffer)
  }
}

export class WsUpgradeRequest extends WsRequest {
  constructor(thing: Target, params: Fields, selfApikey: string, timeOut?: number) {
    super(command('upgrade', thing, params, selfApikey), timeOut)
  }
}

export class WsNotifyRequest extends WsRequest {
  constructor({ deviceid, apikey }: Target, options: Fields & { commod?: unknown; timeout?: number }) {
    const { commod, timeout, ...params } = options
    const fields = { userAgent: 'device', action: 'notify', deviceid, apikey, params, cmd: commod }
    super(fields, timeout ?? timeouts.update)
  }
}
