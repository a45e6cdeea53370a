import { observable, runInAction, when } from 'mobx'
import { type AccessData, getAccessData } from '../../connectivity/pairing/accessData'
import { type FactoryInfo, PairHttpUtil } from '../../connectivity/pairing/PairHttpUtil'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { toRecord } from '../../core/util/outside'

/** What a new device is, and what its maker calls it. */
export interface Product {
  uiid?: number
  productFullName?: string
}
/** Products by device id, and how to talk to each device on its own network. */
export type DeviceRecords = Record<string, Partial<AccessData> & Product>

const toProduct = ({ uiid, productFullName }: NonNullable<FactoryInfo['data']> = {}): Product => ({
  ...(uiid && { uiid: parseInt(uiid, 10) }),
  ...(productFullName && { productFullName }),
})

/** What the cloud knows about new devices. Rows show a device's id until its name is known. */
class Products {
  private readonly answers = observable.map<string, FactoryInfo>({}, { deep: false })
  /** The requests that are under way, by device id. */
  private readonly asked = new Map<string, Promise<void>>()
  /** Ids of the devices about which the cloud hasn't answered, also if the request has failed. */
  private readonly unanswered = new Set<string>()

  /** Asks the cloud which product the device is, unless that is known. After a refusal the next call asks again. */
  async ask(deviceid: string): Promise<void> {
    if (this.answers.get(deviceid)?.error === 0) return
    if (!this.asked.has(deviceid)) this.asked.set(deviceid, this.read(deviceid))
    await this.asked.get(deviceid)
  }
  private async read(deviceid: string): Promise<void> {
    this.unanswered.add(deviceid)
    await when(() => netWorkStore.network.isNetConnected)
    const reply = await PairHttpUtil.getDeviceFBInfo(deviceid)
    this.asked.delete(deviceid)
    if (!reply) return
    this.unanswered.delete(deviceid)
    runInAction(() => this.answers.set(deviceid, { ...reply, data: toRecord(reply.data) }))
  }
  /** The device's product, once the cloud has answered. For observers. */
  get = (deviceid = ''): Product => toProduct(this.answers.get(deviceid)?.data)
  /** Adds its product to a device. For observers. */
  complete = <T extends Product & { deviceid?: string }>(device: T): T => ({ ...this.get(device.deviceid), ...device })
  /** Whether the cloud refuses the device. For observers. */
  isRefused = (deviceid = ''): boolean => Boolean(this.answers.get(deviceid)?.error)

  /** Whether the cloud was asked about the device and hasn't answered. */
  isUnanswered = (deviceid: string): boolean => this.unanswered.has(deviceid)

  /** All known products by device id. By these, pages recognise the device whose own network the phone has joined. */
  getRecords(): DeviceRecords {
    const known = [...this.answers].filter(([, { error }]) => error === 0)
    return Object.fromEntries(known.map(([id, { data }]) => [id, { ...getAccessData(data), ...toProduct(data) }]))
  }
  clear(): void {
    this.answers.clear()
  }
}
export const products = new Products()
