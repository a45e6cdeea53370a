import { observable, runInAction } from 'mobx'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { I18n } from '../../../core/texts/I18n'
import { CustomCameraModule } from '../../../native/cameras'
import { ToastUtil, toast } from '../../../ui/toasts/ToastUtil'
import { askLinked } from '../p2p/askLinked'
import { cameraWrite, writeSurely } from '../shared/cameraCalls'
import { readIsRecording } from '../shared/readCard'
import { attempted } from './attempted'
import type { StorageCard } from './StorageCard'

const writeTimeout = 6000

/** Whether a camera records to its storage card. */
export class LocalRecording {
  @observable accessor isRecord = false
  /** The camera has answered whether it records, so that the user can change it. */
  @observable accessor canSet = false
  /** The camera hasn't answered, or has refused. */
  @observable accessor hasFailed = false
  /** How often the user has changed this. Answers to questions from before the last change are ignored. */
  private changes = 0

  constructor(
    private readonly did: string,
    private readonly storage: StorageCard,
  ) {}

  refresh = async (): Promise<void> => {
    try {
      await this.ask()
    } catch (error) {
      LogUtil.warn('checkLocalRecordStatus error ', nameFailure(error))
      runInAction(() => (this.hasFailed = true))
    }
  }
  retry = (): Promise<void> => {
    runInAction(() => (this.hasFailed = false))
    return this.refresh()
  }
  /** Asks the camera whether it records. */
  private async ask(): Promise<boolean> {
    const { did, changes } = this
    const isRecord = await askLinked(did, () => readIsRecording(did))
    if (changes === this.changes) runInAction(() => Object.assign(this, { canSet: true, hasFailed: false, isRecord }))
    return isRecord
  }

  /** Turns recording on or off. True when the camera has accepted. */
  record = async (isOn: boolean): Promise<boolean> => {
    const { did } = this
    if (!this.canSet) {
      toast('OPERATION_FAIL_CHECK_NETWORK_RETRY')
      return false
    }
    const { lack, card } = this.storage
    if (isOn && lack && lack !== 'unknown') {
      // a faulty card has a text of its own
      ToastUtil.showToast(lack !== 'none' && card.status ? card.status : I18n.t('IOT_CAMERA_NO_TF_CARD_ERROR'))
      return false
    }
    this.changes++
    const sendStatus = () => cameraWrite(() => CustomCameraModule.setLocalRecordStatus(did, isOn), writeTimeout)
    const isDone = async () => (await this.ask()) === isOn
    if (!(await attempted('record', () => writeSurely(sendStatus, isDone), did))) return false
    this.changes++
    runInAction(() => (this.isRecord = isOn))
    if (isOn) toast('IOT_CAMERA_SET_UP_LOCAL_RECORD')
    return true
  }
}
