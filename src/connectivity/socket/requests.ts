import { LogUtil } from '../../core/log/LogUtil'
import { createSequence } from '../../core/util/identifiers'

type Fields = Record<string, unknown>
/** The device a request is for. */
export interface Target {
  deviceid: string
  /** Of the device's owner. */
  apikey: string
}

/** How long each kind of request waits for its answer, in ms. */
const timeouts = { default: 6000, update: 10_000, cameraOffer: 20_000 }

/** A message to the cloud over the WebSocket. Its fields keep the order in which they are given. */
export class WsRequest {
  data: Fields
  timeOut: number
  /** While requests wait for a connection, a later one with the same flag replaces this one. */
  cacheFlag?: string

  constructor(fields: Fields = {}, timeOut: number = timeouts.default) {
    this.timeOut = timeOut
    this.data = { sequence: createSequence(), userAgent: 'app', ...fields }
  }
  getSequence(): string {
    return String(this.data['sequence'])
  }
  /** The command's own number, if it has one (`d_seq`). */
  getDSequence(): unknown {
    return this.data['d_seq']
  }
  /** The message as text; empty if it can't be turned into one. */
  getData(): string {
    try {
      return JSON.stringify(this.data)
    } catch (error) {
      LogUtil.error(`WsRequest ${String(this.data['action'])}: ${(error as Error).name}`)
      return ''
    }
  }
}

const createFields = (action: string, { deviceid, apikey }: Target, params: Fields, selfApikey: string): Fields => ({
  action,
  deviceid,
  apikey,
  selfApikey,
  params,
})

/** Changes a device's state. */
export class WsUpdateRequest extends WsRequest {
  constructor(thing: Target, params: Fields, selfApikey: string, timeOut: number = timeouts.update) {
    super(createFields('update', thing, params, selfApikey), timeOut)
  }
}

/** The request that opens a camera's live picture. Its time-out is longer. */
export class WsUpdateRequestLegacy extends WsUpdateRequest {
  constructor(thing: Target, params: Fields, selfApikey: string) {
    super(thing, params, selfApikey, timeouts.cameraOffer)
  }
}

/** Starts a firmware update. */
export class WsUpgradeRequest extends WsRequest {
  constructor(thing: Target, params: Fields, selfApikey: string, timeOut?: number) {
    super(createFields('upgrade', thing, params, selfApikey), timeOut)
  }
}

/** Sends a message in a device's name, with a command number (`commod`). No page uses it. */
export class WsNotifyRequest extends WsRequest {
  constructor({ deviceid, apikey }: Target, options: Fields & { commod?: unknown; timeout?: number }) {
    const { commod, timeout, ...params } = options
    const fields = { userAgent: 'device', action: 'notify', deviceid, apikey, params, cmd: commod }
    super(fields, timeout ?? timeouts.update)
  }
}
