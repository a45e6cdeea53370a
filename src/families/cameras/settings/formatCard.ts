import { I18n } from '../../../core/texts/I18n'
import { toList } from '../../../core/util/outside'
import { isTimeout } from '../../../core/util/CommonUtils'
import { CustomCameraModule } from '../../../native/cameras'
import { awaitChange } from '../../../things/changes/awaitChange'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { askLinked } from '../p2p/askLinked'
import { cameraRead, cameraWrite, writeSurely } from '../shared/cameraCalls'
import { cardStates } from '../shared/checkoutSDCard'
import { askTwice } from './askTwice'
import { attempted } from './attempted'

async function readState(did: string): Promise<number> {
  const { state = cardStates.fine } = await cameraRead(() => CustomCameraModule.getDeviceInfo(did))
  return Number(state)
}
const isEmpty = async (did: string): Promise<boolean> =>
  !toList(await cameraRead(() => CustomCameraModule.getRecordList(did))).length

/** True when the camera empties its card, also when only its answer was lost; otherwise a word says that it doesn't. */
export const formatCard = (did: string): Promise<boolean> =>
  attempted('format', () =>
    writeSurely(
      () => cameraWrite(() => CustomCameraModule.makeDiskFormat(did)),
      (error) =>
        askLinked(did, async () => {
          const state = await readState(did)
          // who hasn't refused may be through with it already; a faulty card has no recordings either
          return state === cardStates.formats || (state === cardStates.fine && isTimeout(error) && (await isEmpty(did)))
        }),
    ),
  )

/** For the rows that offer it. */
export async function askToFormat(format: () => Promise<boolean>): Promise<void> {
  if (!(await askTwice('MAKE_SURE_FORMAT_TF_CARD', 'CAMERA_FORMAT_NOW'))) return
  if (await awaitChange(format())) ToastUtil.showToast(I18n.t('SUCCED'))
}
