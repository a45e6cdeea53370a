import { MatterStorageKeys } from '../../core/config/matter'
import { attempt } from '../../core/launch/attempt'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { secrets } from '../../core/session/secrets'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import type { ControllerInfo } from '../../native/matter'

const { LOCAL_MATTER_ALL_CONTROLLER_IFNO, LOCAL_MATTER_DCL_PAA_LIST, LOCAL_MATTER_PRODUCT_INFO } = MatterStorageKeys

/** A trusted maker's certificate, from the public list of Matter products. */
export interface ApprovedCertificate {
  /** Hexadecimal, with or without colons. */
  subjectKeyId: string
  certs?: { pemCert: string }[]
}
/** What the public list says about a product. */
export interface ProductInfo {
  deviceTypeId: number
  [field: string]: unknown
}

/** Stores a part of the public list. If the phone is full, the app loads it again after the next start. */
const keep = (write: () => Promise<void>): Promise<void> => attempt('store the public Matter list', write)

/** Stores Matter's data: the app's certificates for each account, trusted makers and products. */
export class MatterLocalStore {
  private static instance?: MatterLocalStore
  static getInstance(): MatterLocalStore {
    return (this.instance ??= new MatterLocalStore())
  }
  private controllers: Record<string, ControllerInfo | undefined> = {}
  private certificates: ApprovedCertificate[] = []
  private products: Record<string, ProductInfo | undefined> = {}

  async init(): Promise<void> {
    this.controllers = (await secrets.get<typeof this.controllers>(LOCAL_MATTER_ALL_CONTROLLER_IFNO)) ?? {}
    // a code that was scanned right after the start has asked the public list already: newer answers stay
    const certificates = await DataStorageUtils.get<ApprovedCertificate[]>(LOCAL_MATTER_DCL_PAA_LIST)
    if (!this.certificates.length) this.certificates = certificates ?? []
    const products = await DataStorageUtils.get<typeof this.products>(LOCAL_MATTER_PRODUCT_INFO)
    this.products = { ...products, ...this.products }
  }

  /** The app's certificates for the signed-in account. */
  getMatterControllerInfo(): ControllerInfo | undefined {
    return this.controllers[currentUserStore.apikey]
  }
  setMatterControllerInfo(info: ControllerInfo): Promise<void> {
    const { apikey } = currentUserStore
    this.controllers = { ...this.controllers, [apikey]: info }
    return secrets.change<typeof this.controllers>(LOCAL_MATTER_ALL_CONTROLLER_IFNO, (stored) => ({
      ...stored,
      [apikey]: info,
    }))
  }

  /** The certificates of trusted makers, from the public list (DCL) of Matter products. */
  getMatterDCLPAAList(): ApprovedCertificate[] {
    return this.certificates
  }
  setMatterDCLPPAList(list: ApprovedCertificate[]): Promise<void> {
    this.certificates = list
    return keep(() => DataStorageUtils.save(LOCAL_MATTER_DCL_PAA_LIST, list))
  }

  /** What the public list says about a product. The key: vendor id and product id in decimal digits, joined by "_". */
  getMatterProductInfoByVidAndPid(key: string): ProductInfo | undefined {
    return this.products[key]
  }
  setMatterProductInfo(key: string, info: ProductInfo): Promise<void> {
    this.products = { ...this.products, [key]: info }
    return keep(() => DataStorageUtils.update(LOCAL_MATTER_PRODUCT_INFO, { [key]: info }))
  }
}
