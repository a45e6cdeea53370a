import { nameFailure } from '../../../../connectivity/http/failure'
import { UserHttp } from '../../../../connectivity/user/UserHttp'
import { LogUtil } from '../../../../core/log/LogUtil'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../../../core/storage/DataStorageUtils'

export const LAB_RECORD_DATA = 'LAB_RECORD_DATA'

/** Features that users can try out. `dem` is the energy consumption of devices. */
export type LabFeature = 'darkMode' | 'nfc' | 'dem' | 'newDevicePairingPage'
interface Choice {
  /** The choice has yet to be sent to the cloud. */
  needRefresh: boolean
  finalEnabled: boolean
}

const undecided: Choice = { needRefresh: false, finalEnabled: false }
type Choices = Record<LabFeature, Choice>
const createRecord = (): Choices => ({
  darkMode: undecided,
  nfc: undecided,
  dem: undecided,
  newDevicePairingPage: undecided,
})
type Stored = Partial<Choices> & { apikey?: string }
/** The stored choices, if they are the signed-in user's. */
function readOwn(record: Stored | null): Choices {
  const { apikey, ...stored } = record ?? {}
  const isOwn = !apikey || apikey === currentUserStore.apikey // older versions stored no user with it
  // an older version may have stored fewer features
  return { ...createRecord(), ...(isOwn && stored) }
}

/** The user's choices in the lab, which reach the cloud as soon as it takes them. */
class LabRecordManagerClass {
  labRecordData = createRecord()

  /** Reads the stored choices, and sends those that the cloud lacks. */
  async init(): Promise<void> {
    this.labRecordData = readOwn(await DataStorageUtils.get<Stored>(LAB_RECORD_DATA))
    void this.checkAndSendRecordData()
  }

  async updateLabRecordData(type: LabFeature, status: boolean, needRefresh: boolean): Promise<void> {
    await this.storeChoices({ [type]: { needRefresh, finalEnabled: status } })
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
      await this.storeChoices(Object.fromEntries(settled))
    } catch (failure) {
      LogUtil.warn(`LabRecordManager: ${nameFailure(failure)}`)
    }
  }

  /** Forgets the choices when the user signs out, so that they are never sent for the next one. */
  clear = (): Promise<void> => {
    this.labRecordData = createRecord()
    return DataStorageUtils.delete(LAB_RECORD_DATA)
  }

  /** Stores these choices, and leaves others that another tab may have stored. */
  private storeChoices(choices: Partial<Choices>): Promise<void> {
    const { apikey } = currentUserStore
    this.labRecordData = { ...this.labRecordData, ...choices }
    return DataStorageUtils.change<Stored>(LAB_RECORD_DATA, (stored) => ({ ...readOwn(stored), ...choices, apikey }))
  }
}

export const LabRecordManager = new LabRecordManagerClass()
