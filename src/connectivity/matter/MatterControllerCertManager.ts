import { currentUserStore } from '../../core/session/CurrentUserStore'
import type { ControllerInfo } from '../../native/matter'
import { logMatter } from './MatterControlManager'
import { MatterLocalStore } from './MatterLocalStore'
import { MatterSdkBridge } from './MatterSdkBridge'
import { MatterServerApi } from './MatterServerApi'

/** Gets the certificates with which the app may control the user's Matter devices. */
export class MatterControllerCertManager {
  private static instance?: MatterControllerCertManager
  static getInstance(): MatterControllerCertManager {
    return (this.instance ??= new MatterControllerCertManager())
  }
  private preparing?: Promise<boolean>

  /** Sets the certificates of the signed-in user, and with them removes those of an earlier one. */
  init(): Promise<void> {
    return MatterSdkBridge.setControllerInfo(MatterLocalStore.getInstance().getMatterControllerInfo())
  }

  /** Asks the cloud for certificates for a new key, and keeps them. */
  async getReqAppMatterCertsToControllerInfo(): Promise<ControllerInfo | undefined> {
    const { userId } = currentUserStore
    try {
      const keys = await MatterSdkBridge.createKeyPairAndCSR()
      const certificates = await MatterServerApi.getServeAppMatterCerts({ csr: keys.csr })
      if (!certificates || currentUserStore.userId !== userId) return undefined
      const info: ControllerInfo = { adminSubject: certificates.matterNodeId, ...keys, ...certificates }
      await MatterLocalStore.getInstance().setMatterControllerInfo(info)
      return info
    } catch (error) {
      logMatter('no controller info', error)
      return undefined
    }
  }

  /** Makes sure that the app has certificates. False if that fails. */
  prepare(): Promise<boolean> {
    return (this.preparing ??= this.makeReady().finally(() => (this.preparing = undefined)))
  }
  private async makeReady(): Promise<boolean> {
    if (MatterSdkBridge.hasControllerInfo()) return true
    const info =
      MatterLocalStore.getInstance().getMatterControllerInfo() ?? (await this.getReqAppMatterCertsToControllerInfo())
    if (info) await MatterSdkBridge.setControllerInfo(info)
    return Boolean(info)
  }
}
