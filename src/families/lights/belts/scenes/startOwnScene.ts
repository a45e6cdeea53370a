/*
 * Sends a stored scene to the belt and, once that has succeeded, records which one is running. The
 * scene's data and id are both looked up by index on the belt. The id goes into the protocol
 * object at once and into a tag of the thing without waiting for the save.
 */
import { ThingHttp } from '../../../../connectivity/devices/ThingHttp'
import { OperatorUtils } from '../../../../connectivity/operator/OperatorUtils'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { whileBusy } from '../../../../things/command/onItsWay'
import { getUserEnding } from '../../../../things/model/DeviceTags'
import { ToastUtil } from '../../../../ui/toasts/ToastUtil'
import type { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'

/** The belt doesn't know which of them it runs: the cloud keeps that for the next start of the app. */
export function rememberRunning(belt: RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL, id: number): void {
  belt.setCurrentDiyModeId(id)
  void ThingHttp.saveTags(belt.thing, { tags: { [`current_diy_rgb_${getUserEnding()}`]: id } })
}

/** Plays a stored scene. */
export async function startOwnScene(belt: RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL, index: number): Promise<boolean> {
  const { thing } = belt
  // Kept from before the wait: if the apikey is another one afterwards, the result belongs to an
  // earlier session, so it ends without a toast and without a tag.
  const { apikey } = currentUserStore
  const { data, id } = belt.getDIYSceneMode(index)
  const { error } = await whileBusy(thing, undefined, () => OperatorUtils.handle(thing, data))
  if (apikey !== currentUserStore.apikey) return false
  if (error !== 0) {
    ToastUtil.showToast(I18n.t('OPERATE_FAIL'))
    return false
  }
  rememberRunning(belt, id)
  return true
}
