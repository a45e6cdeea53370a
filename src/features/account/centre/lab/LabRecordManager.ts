import { nameFailure } from '../../../../connectivity/http/failure'
import { UserHttp } from '../../../../connectivity/user/UserHttp'
import { LogUtil } from '../../../../core/log/LogUtil'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../../../core/storage/DataStorageUtils'

export const LAB_RECORD_DATA = 'LAB_RECORD_DATA'

export type LabFeature = 'darkMode' | 'nfc' | 'dem' | 'newDevicePairingPage'
interface Choice {
  /** It has not yet reached the cloud. */
  needRefresh: boolean
  finalEnabled: boolean
}

const undecided: Choice = { needRefresh: false, finalEnabled: false }
const createRecord = (): Record<LabFeature, Choice> => ({
  darkMode: undecided,
  nfc: undecided,
  dem: undecided,
  newDevicePairingPage: undecided,
})

/** The user's choices in the lab, which reach the cloud as soon as it takes them. */
class LabRecordManagerClass {
  labRecordData = createRecord()

  async init(): Promise<void> {
    // an older version may have stored fewer features
    this.labRecordData = { ...createRecord(), ...(await DataStorageUtils.get<object>(LAB_RECORD_DATA)) }
    void this.checkAndSendRecordData()
  }

  async updateLabRecordData(type: LabFeature, status: boolean, needRefresh: boolean): Promise<void> {
    this.labRecordData = { ...this.labRecordData, [type]: { needRefresh, finalEnabled: status } }
    await this.save()
  }

  /** Sends every pending choice in one request. What the cloud refuses is sent again at the next start. */
  async checkAndSendRecordData(): Promise<void> {
    const sent = (Object.entries(this.labRecordData) as [LabFeature, Choice][]).filter(
      ([, choice]) => choice.needRefresh,
    )
    if (!sent.length || !currentUserStore.at) return
    try {
      const switches = Object.fromEntries(sent.map(([type, { finalEnabled }]) => [type, { enabled: finalEnabled }]))
      const { error } = await UserHttp.setClientSetting(switches, currentUserStore.at)
      if (error !== 0) return
      // a choice that was made again in the meantime is still to be sent
      const done = sent.filter(([type, { finalEnabled }]) => this.labRecordData[type].finalEnabled === finalEnabled)
      const settled = done.map(([type, choice]) => [type, { ...choice, needRefresh: false }])
      this.labRecordData = { ...this.labRecordData, ...Object.fromEntries(settled) }
      await this.save()
    } catch (failure) {
      LogUtil.warn(`LabRecordManager: ${nameFailure(failure)}`)
    }
  }

  clear = (): Promise<void> => DataStorageUtils.delete(LAB_RECORD_DATA)

  private save = (): Promise<void> => DataStorageUtils.save(LAB_RECORD_DATA, this.labRecordData)
}

export const LabRecordManager = new LabRecordManagerClass()
