import type { CustomCameraModule, P2pLink } from '../cameras'
import { emitNative } from './emit'
import { tellStopped } from './shownCameras'
import { simulated } from './simulator'

const camera = simulated('CustomCameraModule') as CustomCameraModule
/** Loads the code for sound, photos and clips when first needed, to keep the app's start quick. */
const loadFilming = () => import('./filming')

/** The camera whose live picture is shown. */
let watched = ''
const reportClip = (payload: { cmd: 'videoRecordSuccess'; path: string } | { cmd: 'videoRecordFail' }) =>
  emitNative('onVideoStatusChanged', { did: watched, ...payload })

/** Photos, clips and sound are made in the page; the simulator does the rest. */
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
      reportClip({ cmd: 'videoRecordSuccess', path: await (await loadFilming()).stopClip() })
    } catch {
      reportClip({ cmd: 'videoRecordFail' })
    }
  },
} satisfies Partial<CustomCameraModule>)
