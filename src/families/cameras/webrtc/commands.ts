import { when } from 'mobx'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { RequestQueueOperator } from '../../../connectivity/operator/RequestQueueOperator'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { CommonUtils } from '../../../core/util/CommonUtils'
import { tellFailure } from '../../../things/command/tellFailure'
import type { Thing } from '../../../things/model/Thing'
import { findCurrent } from '../../../things/model/useCurrentThing'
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

/** For each camera, how often somebody has begun or ended to turn it. */
const turns = new Map<string, number>()
/** It turns until the finger goes. */
export async function _onPressPTZDirect(thing: Thing, direction: Direction, isPressed: boolean): Promise<void> {
  const { deviceid } = thing
  const isOffline = !netWorkStore.network.isNetConnected
  if (isOffline) ToastUtil.showToast(I18n.t('CURRENT_NETWORK_NOT_USABLE'))
  if (isOffline && isPressed) return
  const params = { cam_pan_direction: isPressed ? cloudDirections[direction] : 0, velocity }
  const turn = (turns.get(deviceid) ?? 0) + 1
  turns.set(deviceid, turn)
  if (isOffline) return stopLater(thing, turn)
  const result = await OperatorUtils.handleWithVibrate(thing, params)
  if (result.error === 0) return
  if (isPressed) tellFailure(thing, result)
  else await stopLater(thing, turn)
}

/** Nobody means a turn any more that has lasted for so long: it is at its end. */
const longestTurn = 60_000
const pause = 2000
/** Unheard, the camera would turn on to its end: it is told with the next connection, unless somebody turns it again. */
async function stopLater(thing: Thing, turn: number): Promise<void> {
  const end = Date.now() + longestTurn
  const isDue = () => turns.get(thing.deviceid) === turn && Date.now() < end
  while (isDue()) {
    await when(() => netWorkStore.network.isNetConnected, { timeout: longestTurn }).catch(() => undefined)
    if (!isDue()) return
    const result = await OperatorUtils.handle(findCurrent(thing) ?? thing, { cam_pan_direction: 0, velocity })
    if (result.error === 0) return
    await CommonUtils.sleep(pause)
  }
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
