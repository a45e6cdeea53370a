import { MatterControllerCertManager } from './MatterControllerCertManager'
import { MatterLocalStore } from './MatterLocalStore'
import { clearEmitterAndListener, startMatterSearchListener } from './MatterMdnsSearch'
import { MatterSdkBridge } from './MatterSdkBridge'

/** Starts Matter for the signed-in user. */
export async function startMatter(): Promise<void> {
  await MatterLocalStore.getInstance().init()
  await MatterControllerCertManager.getInstance().init()
  startMatterSearchListener()
}
/** Stops Matter after a sign-out, and forgets the user's certificates. */
export async function stopMatter(): Promise<void> {
  clearEmitterAndListener()
  await MatterSdkBridge.setControllerInfo()
}
