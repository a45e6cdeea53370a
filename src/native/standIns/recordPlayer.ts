import type { RecordPlayerModule } from '../cameras'
import { simulated } from './simulator'

const player = simulated('RecordPlayerModule') as RecordPlayerModule
let shown = ''
/** The camera whose card is played. */
export const getPlayedCamera = (): string => shown

/** Recordings run on the camera's card; the page has their picture. */
export const recordPlayerStandIn = simulated('RecordPlayerModule', {
  createRecordController(did) {
    shown = did
    return player.createRecordController(did)
  },
  async recordSnapshot() {
    const answer = await player.recordSnapshot()
    await (await import('./filming')).savePhoto()
    return answer
  },
} satisfies Partial<RecordPlayerModule>)
