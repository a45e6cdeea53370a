import { toList } from '../../../core/util/outside'
import { isTimeout } from '../../../core/util/CommonUtils'
import { CustomCameraModule } from '../../../native/cameras'
import type { Thing } from '../../../things/model/Thing'
import { askLinked } from '../p2p/askLinked'
import { cameraRead, cameraWrite, writeSurely } from '../shared/cameraCalls'
import { findLack, readCard } from '../shared/readCard'
import { attempted } from './attempted'

const isEmpty = async (did: string): Promise<boolean> =>
  !toList(await cameraRead(() => CustomCameraModule.getRecordList(did))).length

/** True when the camera empties its card, also when only its answer was lost; otherwise a word says that it doesn't. */
export const formatCard = (did: string, thing: Thing): Promise<boolean> =>
  attempted('format', () =>
    writeSurely(
      () => cameraWrite(() => CustomCameraModule.makeDiskFormat(did)),
      (error) =>
        askLinked(did, async () => {
          const lack = findLack(await readCard(did, thing))
          // who hasn't refused may be through with it already; a faulty card has no recordings either
          return lack === 'formats' || (!lack && isTimeout(error) && (await isEmpty(did)))
        }),
    ),
  )
