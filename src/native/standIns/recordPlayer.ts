import type { RecordPlayerModule } from '../cameras'
import { simulated } from './simulator'

const player = simulated('RecordPlayerModule') as RecordPlayerModule
let shown = ''
/** The camera whose recording is played. */
export const getPlayedCamera = (): string => shown

/** Plays recordings. The simulator answers all operations; only photos are taken in the page. */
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
