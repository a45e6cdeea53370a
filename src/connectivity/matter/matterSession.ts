import { MatterControllerCertManager } from './MatterControllerCertManager'
import { MatterLocalStore } from './MatterLocalStore'
import { clearEmitterAndListener, startMatterSearchListener } from './MatterMdnsSearch'
import { MatterSdkBridge } from './MatterSdkBridge'

/** For each user who signs in: their stored identity, then their nodes. */
export async function startMatter(): Promise<void> {
  await MatterLocalStore.getInstance().init()
  await MatterControllerCertManager.getInstance().init()
  startMatterSearchListener()
}
/** When the user has left, nobody may act in their fabric any more. */
export async function stopMatter(): Promise<void> {
  clearEmitterAndListener()
  await MatterSdkBridge.setControllerInfo()
}
