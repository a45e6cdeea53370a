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
    const { apikey, ...stored } = (await DataStorageUtils.get<{ apikey?: string }>(LAB_RECORD_DATA)) ?? {}
    const isOwn = !apikey || apikey === currentUserStore.apikey // older versions didn't say whose it is
    // an older version may have stored fewer features
    this.labRecordData = { ...createRecord(), ...(isOwn && stored) }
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
    const { apikey } = currentUserStore
    if (!sent.length || !currentUserStore.at) return
    try {
      const switches = Object.fromEntries(sent.map(([type, { finalEnabled }]) => [type, { enabled: finalEnabled }]))
      const { error } = await UserHttp.setClientSetting(switches, currentUserStore.at)
      if (error !== 0 || apikey !== currentUserStore.apikey) return
      // a choice that was made again in the meantime is still to be sent
      const done = sent.filter(([type, { finalEnabled }]) => this.labRecordData[type].finalEnabled === finalEnabled)
      const settled = done.map(([type, choice]) => [type, { ...choice, needRefresh: false }])
      this.labRecordData = { ...this.labRecordData, ...Object.fromEntries(settled) }
      await this.save()
    } catch (failure) {
      LogUtil.warn(`LabRecordManager: ${nameFailure(failure)}`)
    }
  }

  /** What one user has chosen is never sent for the next. */
  clear = (): Promise<void> => {
    this.labRecordData = createRecord()
    return DataStorageUtils.delete(LAB_RECORD_DATA)
  }

  private save = (): Promise<void> =>
    DataStorageUtils.save(LAB_RECORD_DATA, { ...this.labRecordData, apikey: currentUserStore.apikey })
}

export const LabRecordManager = new LabRecordManagerClass()
