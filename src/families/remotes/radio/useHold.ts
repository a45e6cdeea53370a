import { useEffect, useRef, useState } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { toast } from '../../../things/model/askCloud'
import type { Thing } from '../../../things/model/Thing'
import type { Button } from './records'

const second = 1000
/** A key that works isn't taught anew by accident. */
const patience = 5
export const holdTimes = { learned: (patience + 1) * second, new: second }

/** Learning begins with a finger that stays on a key. Says how long it has to, near the end. */
export function useHold(thing: Thing, navigation: ScreenNavigation) {
  const [left, setLeft] = useState<number>()
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  const stop = () => {
    clearInterval(timer.current)
    setLeft(undefined)
  }
  useEffect(() => () => clearInterval(timer.current), [])

  const learn = (buttonNameItem: Button, remote_type: string) => {
    stop()
    if (!netWorkStore.network.isNetConnected) return toast('NETWORK_DISABLE')
    if (!thing.belongToCurrentUser()) return toast('SHARED_NOT_AUTH')
    navigation.push('ControllerStudyScreen', { thing, buttonNameItem, remote_type })
  }
  /** Whoever can't learn hears so after a second: a short press works for him, too. */
  const mayLearn = () => netWorkStore.network.isNetConnected && thing.belongToCurrentUser()
  const onLongPressStudy = (button: Button, remoteType: string, isLearned: boolean) => {
    stop()
    if (!isLearned) {
      timer.current = setTimeout(() => learn(button, remoteType), second)
      return
    }
    let n = patience
    timer.current = setInterval(() => {
      if (!n || !mayLearn()) return learn(button, remoteType)
      setLeft(n <= 3 ? n : undefined)
      n--
    }, second)
  }
  const topAlertText =
    left === undefined
      ? I18n.t('LONG_PRESS_TO_STUDY')
      : I18n.t('LONG_PRESS_STUDY_COUNTDOWN').replace('%d', String(left))
  return { topAlertText, onLongPressStudy, stop }
}
