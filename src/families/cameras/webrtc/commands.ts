import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { RequestQueueOperator } from '../../../connectivity/operator/RequestQueueOperator'
import { getTransport, WebSocket } from '../../../connectivity/operator/transport'
import { sendByTransports } from '../../../connectivity/operator/sendByTransports'
import { WsErrors } from '../../../connectivity/socket/wsErrors'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import type { Result } from '../../../core/result'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { tellFailure } from '../../../things/command/tellFailure'
import { moveUntil } from '../../../things/kits/untilStopped'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { toast } from '../../../ui/toasts/ToastUtil'
import { mayKeepPhotos } from '../shared/CameraPermissionUtil'
import { cloudDirections, type Direction } from '../shared/directions'
import type { LiveConnection } from './LiveConnection'

/** How fast a camera turns. */
const velocity = 50
/** The error of a phone that serves as a camera, if its user must allow muting there first. */
const notAllowed = 403

/** Sends a command through the cloud only. */
const send = (thing: Thing, params: Params): Promise<Result> =>
  sendByTransports(
    thing,
    params,
    {},
    {
      findTransports: () => [getTransport(WebSocket)!], // also to a camera that counts as offline
      send: (_, deviceEntity, rest, press) =>
        RequestQueueOperator.handleWsDeviceOperator({ deviceEntity, params: rest, press }),
      noTransport: WsErrors.ERROR_TIMOUT,
    },
  )

/** Sends a command through the cloud. If the camera doesn't accept it, tells the user and returns false. */
export async function sendWsRequest(thing: Thing, params: Params): Promise<boolean> {
  const result = await send(thing, params)
  if (result.error !== 0) tellFailure(thing, result)
  return result.error === 0
}

/** Turns the sound that a camera sends on or off. */
export async function setCameraSound(thing: Thing, speakOn: boolean): Promise<void> {
  const result = await send(thing, { speakOn })
  if (result.error === notAllowed)
    void DialogUtil.createNormalDialog({ title: I18n.t('NOTES'), desc: I18n.t('OPEM_MUTING') })
  else if (result.error !== 0) tellFailure(thing, result)
}

const stopParams = { cam_pan_direction: 0, velocity }
/** Turns a camera while an arrow key is pressed. Call it again with `isPressed` false to stop. */
export async function _onPressPTZDirect(thing: Thing, direction: Direction, isPressed: boolean): Promise<void> {
  const isOffline = !netWorkStore.network.isNetConnected
  if (isOffline) toast('CURRENT_NETWORK_NOT_USABLE')
  if (isOffline && isPressed) return
  const params = isPressed ? { cam_pan_direction: cloudDirections[direction], velocity } : stopParams
  await moveUntil(stopParams, thing, params, async () => {
    if (isOffline) return false
    const result = await OperatorUtils.handleWithVibrate(thing, params)
    if (isPressed && result.error !== 0) tellFailure(thing, result)
    return result.error === 0
  })
}

/** Saves the current picture to the phone's photos. */
export async function takeSnapshot(connection: LiveConnection): Promise<void> {
  try {
    if (!(await mayKeepPhotos())) return toast('no_permission')
    // the question for the permission has ended the picture
    if (!connection.isOpen || !connection.isEnabled) return toast('CAMERA_LOADING')
    const isDone = await (await connection.getFetch())?.fetchSnapShot()
    toast(isDone ? 'SCREEN_SHOT_SAVE_DICM' : 'OPERATE_FAIL')
  } catch (error) {
    LogUtil.warn('takeSnapshot ', nameFailure(error))
    if (connection.isOpen) toast('OPERATE_FAIL')
  }
}
