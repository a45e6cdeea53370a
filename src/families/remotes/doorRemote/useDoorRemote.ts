import { useEffect, useRef, useState } from 'react'
import { askBeforeSending } from '../../../connectivity/operator/presses'
import { commandThing } from '../../../things/command/commandThing'
import { DeviceOperateRecordApi, type WrittenAction } from '../../../things/history/DeviceOperateRecordApi'
import type { Thing } from '../../../things/model/Thing'
import { PermissionUtils } from '../../../ui/permissions/PermissionUtils'
import { type DoorKey, ROLLING_DOOR_REMOTE_PROTOCOL } from './protocol'

const glowTime = 500
/** The words for the history, by key. The fourth key has none, as it moves nothing. */
const historyWords: readonly (WrittenAction | undefined)[] = ['开启', '停', '关闭']

/** The subject of all commands that move the door: while they wait to be sent, a newer one replaces an older one. */
export const motion = 'motion'
const isMotion = (key: DoorKey): boolean => historyWords[key] !== undefined

/** Whether a message to the door can be sent: Bluetooth is on and allowed, or a gateway sends it. */
export const canSendToDoor = async (protocol: ROLLING_DOOR_REMOTE_PROTOCOL): Promise<boolean> =>
  (await PermissionUtils.checkBlueToothState()) || protocol.isRelayed

/** Sends the keys of a door's remote, and lights its drawn lamp for a moment with each press. */
export function useDoorRemote(thing: Thing, protocol: ROLLING_DOOR_REMOTE_PROTOCOL) {
  const [isLit, setLit] = useState(false)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])
  const glow = () => {
    setLit(true)
    timer.current ??= setTimeout(() => {
      timer.current = undefined
      setLit(false)
    }, glowTime)
  }
  /** Presses a key, if `mayPress` allows it; true if its message was sent. */
  const press = async (key: DoorKey, mayPress = async () => true): Promise<boolean> => {
    const ask = async () => (await canSendToDoor(protocol)) && mayPress()
    const about = isMotion(key) ? motion : undefined
    if (!(await askBeforeSending(thing, about ?? 'other key', ask))) return false
    glow()
    if (!(await commandThing(thing, protocol.toggleIndex(key), { about }))) return false
    const word = historyWords[key]
    if (word) void DeviceOperateRecordApi.setDeviceOperateRecordHttp(thing.deviceid, word)
    return true
  }
  return { isLit, press }
}
