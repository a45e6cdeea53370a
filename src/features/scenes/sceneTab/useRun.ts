import { useEffect, useRef, useState } from 'react'
import { Animated } from 'react-native'
import { CUSTOM_GA_PARAMS } from '../../../connectivity/statistics/events'
import { GA_eventTrackClick } from '../../../connectivity/statistics/GAEventUtil'
import { LogUtil } from '../../../core/log/LogUtil'
import type { Result } from '../../../core/result'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { isUnanswered } from '../../../things/changes/makeOnce'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { nativeDriver } from '../../../ui/small/nativeDriver'
import { toast } from '../../../ui/toasts/ToastUtil'
import { explainFailure } from './explainFailure'

// In ms: how long the mark of a run fades in, is shown and fades out
const fadeIn = 200
const shownTime = 1000
const fadeOut = 300

const fade = (value: Animated.Value, toValue: number, duration: number) =>
  Animated.timing(value, { toValue, duration, useNativeDriver: nativeDriver })

/** How far a scene's run is, as its card shows it. */
export type RunState = 'running' | 'success' | 'fail'

/** The mark that the card shows after a run. None without an answer, as the scene may have run. */
function getOutcome(result: Result): RunState | undefined {
  if (result.error === 0) return 'success'
  return netWorkStore.network.isNetConnected && isUnanswered(result) ? undefined : 'fail'
}

/** Called after a run, to count it and to explain a failure. */
export type RunEnd = (scene: SceneEntity, result: Result) => unknown
const countAndExplain: RunEnd = (scene, result) => {
  const hasWorked = result.error === 0
  GA_eventTrackClick(CUSTOM_GA_PARAMS.ExecuteManualSceneClick, { ControlInfo: hasWorked ? 'success' : 'fail' })
  return hasWorked || explainFailure(scene, result)
}

/** Scenes that are running: a second run at the same time would toggle their devices back. */
const running = new Set<string>()

/** Returns a function that runs the scene, and what its card shows of the run. */
export function useRun(scene: SceneEntity, onEnd: RunEnd = countAndExplain) {
  const [opacity] = useState(() => new Animated.Value(0))
  const [outcome, setOutcome] = useState<RunState>()
  const latest = useRef(0)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(
    () => () => {
      latest.current = -1
      clearTimeout(timer.current)
    },
    [],
  )

  const start = () => {
    clearTimeout(timer.current)
    setOutcome('running')
    fade(opacity, 1, fadeIn).start()
    return ++latest.current
  }
  const end = (own: number, next?: RunState) => {
    if (own !== latest.current) return
    setOutcome(next)
    Animated.sequence([fade(opacity, 1, 0), Animated.delay(shownTime), fade(opacity, 0, fadeOut)]).start()
    timer.current = setTimeout(() => setOutcome(undefined), shownTime + fadeOut)
  }
  const run = async () => {
    const id = scene.id!
    const { userId } = currentUserStore
    if (running.has(id)) return
    running.add(id)
    const own = start()
    try {
      const result = await scene.sendNormalOperations().finally(() => running.delete(id))
      end(own, getOutcome(result))
      if (userId === currentUserStore.userId) await onEnd(scene, result) // the next user mustn't be told
    } catch (error) {
      end(own)
      LogUtil.error('SceneHomeScreen ', 'run ', scene.id, ' ', (error as Error)?.message)
      toast('encrypt_password_open_fail')
    }
  }
  return { run, outcome, opacity }
}
