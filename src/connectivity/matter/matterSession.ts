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
/** After the sign-out the app mustn't act in the user's fabric any more. */
export async function stopMatter(): Promise<void> {
  clearEmitterAndListener()
  await MatterSdkBridge.setControllerInfo()
}
