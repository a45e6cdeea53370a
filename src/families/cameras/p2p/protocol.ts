import { observable, runInAction } from 'mobx'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { readNumber } from '../../../core/util/outside'
import type { P2pLink } from '../../../native/cameras'
import type { Thing } from '../../../things/model/Thing'
import type { HasBattery, HasCameraIdentity } from '../../../things/protocol/abilities'
import { PROTOCOL, reportedNumber, reportedRecord, type Unread } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'

/** The key under which this phone stores the picture's quality. */
const getStorageKey = (did: string) => `${StorageKeys.IOT_CAMERA_SHARPNESS}${did}`

/** A camera to which other devices, its accessories, can be connected. The methods return commands for them. */
export class CAMERA_WITH_ACCESSORIES extends PROTOCOL {
  /** The command that presses a button of an accessory: "A", "B", "C" or "D". */
  getCommonButtonParams = (label: string): Params => ({ commonButton: label })
  /** The command that moves an accessory to a position in percent. */
  getKeyProgressParams = (percent: number): Params => ({ keyProgress: percent })
}

/** A camera with a direct link to the phone. Its params hold the link's password, so never log them. */
export class IOT_CAMERA_PROTOCOL extends CAMERA_WITH_ACCESSORIES implements HasBattery, HasCameraIdentity {
  static readonly SHARPNESS = { NORMAL: 0, HIGH: 1 } as const

  /** Night vision: 0 is automatic, 1 on, 2 off. */
  @reportedNumber accessor infraredSetting: number | undefined
  /** The battery as the camera reports it; see `battery`. */
  @reportedRecord() accessor batteryinfo: Unread = {}
  /** The picture's quality, see `SHARPNESS`. Chosen on this phone. */
  @observable accessor sharpness: number = IOT_CAMERA_PROTOCOL.SHARPNESS.NORMAL

  constructor(params: Params, thing: Thing) {
    super(params, thing)
    const did = params['partnerDevice']?.ezVedioSerial
    if (did) void this.readSharpness(did)
  }

  /** The part of the cloud's record that describes the direct link. */
  private get partner(): Params {
    return this.params['partnerDevice'] ?? {}
  }
  /** The id of the direct link; empty until the cloud has sent it. */
  get did(): string {
    return this.partner['ezVedioSerial'] ?? ''
  }
  /** The password of the direct link. */
  get password(): string {
    return this.partner['p2pPasswd'] ?? ''
  }
  get model(): string {
    return this.partner['partnerInfo']?.model ?? ''
  }
  get fwVersion(): string | undefined {
    return this.params['romVersion']
  }
  get battery(): number | undefined {
    return readNumber(this.batteryinfo['battery'])
  }
  /** Id and password for the direct link. Absent until the cloud has sent them. */
  get link(): P2pLink | undefined {
    return this.did ? { did: this.did, passwd: this.password } : undefined
  }

  private async readSharpness(did: string): Promise<void> {
    const stored = Number.parseInt(String(await DataStorageUtils.get(getStorageKey(did))), 10)
    if (!Number.isNaN(stored)) runInAction(() => (this.sharpness = stored))
  }
  /** Changes the picture's quality and stores it on this phone. */
  setSharpness(value: number): void {
    runInAction(() => (this.sharpness = value))
    void DataStorageUtils.save(getStorageKey(this.did), value)
  }
}
