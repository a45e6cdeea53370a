import { useEffect, useRef, useState } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import { attempt } from '../../../core/launch/attempt'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { isRecord } from '../../../core/util/outside'
import { isOwners } from '../../../things/settings/deviceRows'
import { toast } from '../../../ui/toasts/ToastUtil'
import type { Thing } from '../../../things/model/Thing'
import { type Button, getChannel, getChannels, remotesOf } from './records'

const second = 1000
const cloudTimeout = 3000
/** For how many seconds a learned key has to be held until it learns a new code. */
const relearnSeconds = 5
/** For how long a key has to be held until it learns, in ms: a learned key, and a new one. */
export const holdTimes = { learned: (relearnSeconds + 1) * second, new: second }

/** Whether the remote still exists. If another phone has deleted it, a code learned now would block its channel. */
async function isStillThere(thing: Thing, button: Button): Promise<boolean> {
  const remotes = remotesOf(thing)
  await attempt('remotes', () => remotes.refresh!(), cloudTimeout)
  return remotes.getKnown().some((remote) => isRecord(remote) && getChannels(remote).includes(getChannel(button)))
}

/** Opens the page that learns a key's code, once the user has held the key for some seconds. */
export function useHold(thing: Thing, navigation: ScreenNavigation) {
  const [left, setLeft] = useState<number>()
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  const stopCountdown = () => {
    clearInterval(timer.current)
    setLeft(undefined)
  }
  useEffect(() => () => clearInterval(timer.current), [])

  const learn = async (buttonNameItem: Button, remote_type: string) => {
    stopCountdown()
    if (!netWorkStore.network.isNetConnected) return toast('NETWORK_DISABLE')
    if (!isOwners(thing)) return toast('SHARED_NOT_AUTH')
    if (!(await isStillThere(thing, buttonNameItem))) return toast('REMOTE_GONE')
    if (navigation.isFocused()) navigation.push('ControllerStudyScreen', { thing, buttonNameItem, remote_type })
  }
  /** Whether the user can teach the hub. If not, a message says so after a second, not at the end of the countdown. */
  const mayLearn = () => netWorkStore.network.isNetConnected && isOwners(thing)
  const onLongPressStudy = (button: Button, remoteType: string, isLearned: boolean) => {
    stopCountdown()
    if (!isLearned) {
      timer.current = setTimeout(() => void learn(button, remoteType), second)
      return
    }
    let n = relearnSeconds
    timer.current = setInterval(() => {
      if (!n || !mayLearn()) return void learn(button, remoteType)
      setLeft(n <= 3 ? n : undefined)
      n--
    }, second)
  }
  const topAlertText =
    left === undefined
      ? I18n.t('LONG_PRESS_TO_STUDY')
      : I18n.t('LONG_PRESS_STUDY_COUNTDOWN').replace('%d', String(left))
  return { topAlertText, onLongPressStudy, stop: stopCountdown }
}
