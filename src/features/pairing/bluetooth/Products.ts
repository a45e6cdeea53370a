import { when } from 'mobx'
import { PairHttpUtil } from '../../../connectivity/pairing/PairHttpUtil'
import { netWorkStore } from '../../../core/session/NetWorkStore'

/** What the cloud knows of a device, for lists: its key stays out of them. */
export interface Product {
  uiid?: number
  productFullName?: string
}

const isConnected = () => netWorkStore.network.isNetConnected

async function read(deviceid: string): Promise<Product | undefined> {
  const reply = await PairHttpUtil.getDeviceFBInfo(deviceid)
  if (!reply) return undefined
  const { uiid, productFullName } = (reply.error === 0 && reply.data) || {}
  return { ...(uiid && { uiid: parseInt(uiid, 10) }), ...(productFullName && { productFullName }) }
}

/** Names devices that stand in a list already: the cloud may be slow. */
export class Products {
  /** By id; empty while the cloud is asked, and for what it doesn't know. */
  private readonly known = new Map<string, Product>()
  get = (deviceid = ''): Product => this.known.get(deviceid) ?? {}

  /** One after the other, each once. Who got no answer is asked for again next time. */
  async ask(ids: readonly string[], tell: (deviceid: string, product: Product) => void): Promise<void> {
    for (const deviceid of ids) {
      if (this.known.has(deviceid)) continue
      this.known.set(deviceid, {})
      let product = await read(deviceid).catch(() => undefined)
      if (!product && !isConnected()) {
        await when(isConnected)
        product = await read(deviceid).catch(() => undefined)
      }
      if (!product) this.known.delete(deviceid)
      else {
        this.known.set(deviceid, product)
        tell(deviceid, product)
      }
    }
  }
}
