import { HUB_PROTOCOL } from '../../../things/kits/hub/hubState'
import type { PlaysSounds } from '../../../things/protocol/abilities'
import { reportedWhole } from '../../../things/protocol/PROTOCOL'

/** A hub with a siren. Its security modes are stored by the cloud. */
export class ZIGBEE_SECURITY_HUB_PROTOCOL extends HUB_PROTOCOL implements PlaysSounds {
  /** Names of the hub's sounds. Older hubs have a single one and don't report it. */
  @reportedWhole accessor musics: readonly unknown[] | undefined

  isSupportCustomMusic(): boolean {
    return Boolean(this.musics?.length)
  }
}
