import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { RequestQueueOperator } from '../../../connectivity/operator/RequestQueueOperator'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { tellFailure } from '../../../things/command/tellFailure'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { mayKeepPhotos } from '../shared/CameraPermissionUtil'
import { cloudDirections, type Direction } from '../shared/directions'
import type { LiveLine } from './LiveLine'

/** How fast a camera turns. */
const velocity = 50
/** Somebody has to allow it on the camera itself. */
const notAllowed = 403

/** Straight to the cloud; true when the camera has obeyed. A refusal is told. */
export async function sendWsRequest(thing: Thing, params: Params): Promise<boolean> {
  const result = await RequestQueueOperator.handleWsDeviceOperator({ deviceEntity: thing, params })
  if (result.error !== 0) tellFailure(thing, result)
  return result.error === 0
}

export async function mute(thing: Thing, speakOn: boolean): Promise<void> {
  const result = await RequestQueueOperator.handleWsDeviceOperator({ deviceEntity: thing, params: { speakOn } })
  if (result.error === notAllowed)
    void DialogUtil.createNormalDialog({ title: I18n.t('NOTES'), desc: I18n.t('OPEM_MUTING') })
  else if (result.error !== 0) tellFailure(thing, result)
}

/** How often somebody has begun or ended to turn a camera. */
let turns = 0
/** It turns until the finger goes. */
export async function _onPressPTZDirect(thing: Thing, direction: Direction, isPressed: boolean): Promise<void> {
  if (!netWorkStore.network.isNetConnected) return ToastUtil.showToast(I18n.t('CURRENT_NETWORK_NOT_USABLE'))
  const params = { cam_pan_direction: isPressed ? cloudDirections[direction] : 0, velocity }
  const turn = ++turns
  const result = await OperatorUtils.handleWithVibrate(thing, params)
  if (result.error === 0) return
  if (isPressed) tellFailure(thing, result)
  else if (turn === turns) void OperatorUtils.handle(thing, params) // unheard, it would turn on to its end
}

/** What the camera sees now goes among the phone's photos. */
export async function takeSnapshot(line: LiveLine): Promise<void> {
  try {
    if (!(await mayKeepPhotos())) return ToastUtil.showToast(I18n.t('no_permission'))
    const isDone = await (await line.getFetch())?.fetchSnapShot()
    ToastUtil.showToast(I18n.t(isDone ? 'SCREEN_SHOT_SAVE_DICM' : 'OPERATE_FAIL'))
  } catch (error) {
    LogUtil.warn('takeSnapshot ', nameFailure(error))
    if (line.isOpen) ToastUtil.showToast(I18n.t('OPERATE_FAIL'))
  }
}
