import type { RecordPlayerModule } from '../cameras'
import { simulated } from './simulator'

const player = simulated('RecordPlayerModule') as RecordPlayerModule
let playedCamera = ''
/** The P2P id of the camera whose recording is played. */
export const getPlayedCamera = (): string => playedCamera

/** Plays recordings. The simulator answers all operations; only photos are taken in the page. */
export const recordPlayerStandIn = simulated('RecordPlayerModule', {
  createRecordController(did) {
    playedCamera = did
    return player.createRecordController(did)
  },
  async recordSnapshot() {
    const answer = await player.recordSnapshot()
    await (await import('./filming')).savePhoto()
    return answer
  },
} satisfies Partial<RecordPlayerModule>)
