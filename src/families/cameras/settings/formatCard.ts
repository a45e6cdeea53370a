import { toList } from '../../../core/util/outside'
import { isTimeout } from '../../../core/util/CommonUtils'
import { CustomCameraModule } from '../../../native/cameras'
import type { Thing } from '../../../things/model/Thing'
import { askLinked } from '../p2p/askLinked'
import { cameraRead, cameraWrite, writeSurely } from '../shared/cameraCalls'
import { findLack, readCard } from '../shared/readCard'
import { attempted } from './attempted'

const hasNoRecordings = async (did: string): Promise<boolean> =>
  !toList(await cameraRead(() => CustomCameraModule.getRecordList(did))).length

/** Makes the camera format its card. True when it has started; otherwise tells the user. */
export const formatCard = (did: string, thing: Thing): Promise<boolean> =>
  attempted('format', async () => {
    const readLack = async () => findLack(await askLinked(did, () => readCard(did, thing)))
    if ((await readLack()) === 'formatting') return // another phone has started it
    await writeSurely(
      () => cameraWrite(() => CustomCameraModule.makeDiskFormat(did)),
      async (error) => {
        const lack = await readLack()
        // without an answer it may have finished already; a faulty card has no recordings either
        return lack === 'formatting' || (!lack && isTimeout(error) && (await hasNoRecordings(did)))
      },
    )
  })
