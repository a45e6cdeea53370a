import type { CustomCameraModule, P2pLink } from '../cameras'
import { emitNative } from './emit'
import { tellStopped } from './shownCameras'
import { simulated } from './simulator'

const camera = simulated('CustomCameraModule') as CustomCameraModule
/** Comes with its first use: the app's start brings this file along, and needs nothing of that one. */
const loadFilming = () => import('./filming')

let watched = ''
const tellRecord = (payload: { cmd: 'videoRecordSuccess'; path: string } | { cmd: 'videoRecordFail' }) =>
  emitNative('onVideoStatusChanged', { did: watched, ...payload })

/** What happens in the page itself; the rest is up to the simulated camera. */
export const cameraStandIn = simulated('CustomCameraModule', {
  startPlay(did: string) {
    watched = did
    return camera.startPlay(did)
  },
  rePlay(link: P2pLink & { isStartListen: boolean }) {
    watched = link.did
    return camera.rePlay(link)
  },
  stopPlay(did: string) {
    tellStopped(did)
    return camera.stopPlay(did)
  },
  async startTalk(did: string) {
    await (await loadFilming()).startVoice()
    await camera.startTalk(did)
  },
  async stopTalk(did: string) {
    ;(await loadFilming()).stopVoice()
    await camera.stopTalk(did)
  },
  async startListen(did: string) {
    await camera.startListen(did)
    ;(await loadFilming()).startTone()
  },
  async stopListen() {
    ;(await loadFilming()).stopTone()
  },
  async snapshot() {
    const answer = await camera.snapshot()
    await (await loadFilming()).savePhoto()
    return answer
  },
  startVideoRecord: async () => (await loadFilming()).startClip(),
  async stopVideoRecord() {
    try {
      tellRecord({ cmd: 'videoRecordSuccess', path: await (await loadFilming()).stopClip() })
    } catch {
      tellRecord({ cmd: 'videoRecordFail' })
    }
  },
} satisfies Partial<CustomCameraModule>)
