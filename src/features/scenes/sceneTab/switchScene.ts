/*
 * Turns automations on and off for the scene tab. Turning one on first goes through findObstacle,
 * which ends the attempt with a toast if the conditions could never be met. Otherwise
 * SceneStore.change applies the switch, and its result becomes true or false, with a toast for
 * failures other than those about signing in.
 */
import { CUSTOM_GA_PARAMS } from '../../../connectivity/statistics/events'
import { GA_eventTrackClick } from '../../../connectivity/statistics/GAEventUtil'
import { LogUtil } from '../../../core/log/LogUtil'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { asksToSignIn } from '../../../things/model/asksToSignIn'
import { SceneCondition } from '../../../things/scenes/SceneCondition'
import { VERIFY_CODE, type Verified } from '../../../things/scenes/sceneContract'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { sceneGone, SceneStore } from '../../../things/scenes/SceneStore'
import { ToastUtil, toast } from '../../../ui/toasts/ToastUtil'
import { describeRefusal } from '../edit/refusals'

/** Why the automation could never start if it were turned on now, as far as the app can read it. */
function findObstacle({ condition, isReadable }: SceneEntity): Verified | undefined {
  // What can't be read can't be judged, so such a scene isn't held back.
  if (!isReadable) return undefined
  const next = new SceneCondition(condition!)
  // Must come before verify, or a one-shot time that has just passed would count as an obstacle.
  next.moveOnTimes()
  const result = next.verify()
  return result.error === VERIFY_CODE.SUCCESS ? undefined : result
}

/** Turns an automation on or off. True once the cloud has accepted it, undefined if it wasn't asked. */
export async function switchScene(validity: boolean, scene: SceneEntity): Promise<boolean | undefined> {
  const refused = validity && findObstacle(scene)
  if (refused) {
    LogUtil.info('SceneHomeScreen ', 'condition ', scene.id, ' ', refused.error)
    ToastUtil.showToast(describeRefusal(refused))
    return undefined
  }
  const result = await SceneStore.change(scene.id!, (fresh) => {
    fresh.validity = validity
    // The moved times have to be in the scene that is sent; those in findObstacle served the check
    // alone.
    if (validity) fresh.condition?.moveOnTimes()
  })
  if (result.failed === 'signedOut' || asksToSignIn(result)) return false
  if (result.error) {
    LogUtil.error('SceneHomeScreen ', 'switch ', scene.id, ' ', result.error)
    const reason = netWorkStore.network.isNetConnected ? 'OPERATE_FAIL' : 'NETWORK_DISABLE'
    toast(result.error === sceneGone ? 'SCENE_GONE' : reason)
    return false
  }
  GA_eventTrackClick(CUSTOM_GA_PARAMS.ToggleAutoSceneClick, { EnableInfo: validity ? 'enable' : 'disable' })
  return true
}
