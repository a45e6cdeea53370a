import { useEffect, useRef, useState } from 'react'
import { Animated } from 'react-native'
import { CUSTOM_GA_PARAMS } from '../../../connectivity/statistics/events'
import { GA_eventTrackClick } from '../../../connectivity/statistics/GAEventUtil'
import { LogUtil } from '../../../core/log/LogUtil'
import type { Result } from '../../../core/result'
import { I18n } from '../../../core/texts/I18n'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { nativeDriver } from '../../../ui/small/nativeDriver'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { explainFailure } from './explainFailure'

const fadeIn = 200
const shown = 1000
const fadeOut = 300

const fade = (value: Animated.Value, toValue: number, duration: number) =>
  Animated.timing(value, { toValue, duration, useNativeDriver: nativeDriver })

export type RunState = 'running' | 'success' | 'fail'

/** What else follows a run. */
export type RunEnd = (scene: SceneEntity, result: Result) => unknown
const countAndExplain: RunEnd = (scene, result) => {
  const hasWorked = result.error === 0
  GA_eventTrackClick(CUSTOM_GA_PARAMS.ExecuteManualSceneClick, { ControlInfo: hasWorked ? 'success' : 'fail' })
  return hasWorked || explainFailure(scene, result)
}

/** Runs a scene, and says on its card that it does, and how that ended. */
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
    Animated.sequence([fade(opacity, 1, 0), Animated.delay(shown), fade(opacity, 0, fadeOut)]).start()
    timer.current = setTimeout(() => setOutcome(undefined), shown + fadeOut)
  }
  const run = async () => {
    const own = start()
    try {
      const result = await scene.sendNormalOperations()
      end(own, result.error === 0 ? 'success' : 'fail')
      await onEnd(scene, result)
    } catch (error) {
      end(own)
      LogUtil.error('SceneHomeScreen ', 'run ', scene.id, ' ', (error as Error)?.message)
      ToastUtil.showToast(I18n.t('encrypt_password_open_fail'))
    }
  }
  return { run, outcome, opacity }
}
