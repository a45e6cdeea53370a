import { useEffect, useRef, useState } from 'react'
import { Animated } from 'react-native'
import { CUSTOM_GA_PARAMS } from '../../../connectivity/statistics/events'
import { GA_eventTrackClick } from '../../../connectivity/statistics/GAEventUtil'
import { SHARE_EXPIRED_MAP } from '../../../core/errors/codes'
import { LogUtil } from '../../../core/log/LogUtil'
import { I18n } from '../../../core/texts/I18n'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { SHARE_EXPIRED_ERROR_CONFIG } from '../../../things/timers/timerErrors'
import { nativeDriver } from '../../../ui/small/nativeDriver'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'

const fadeIn = 1000
const fadeOut = 500
const { ERROR_CODE_SHARE_EXPIRED_405: expired } = SHARE_EXPIRED_MAP

const fade = (value: Animated.Value, toValue: number, duration: number) =>
  Animated.timing(value, { toValue, duration, useNativeDriver: nativeDriver })

/** Runs a scene, and says on its card how that ended. */
export function useRun(scene: SceneEntity) {
  const [opacity] = useState(() => new Animated.Value(0))
  const [outcome, setOutcome] = useState<'success' | 'fail'>()
  const latest = useRef(0)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(
    () => () => {
      latest.current = -1
      clearTimeout(timer.current)
    },
    [],
  )

  const show = (own: number, next: 'success' | 'fail') => {
    if (own !== latest.current) return
    setOutcome(next)
    opacity.setValue(0)
    Animated.sequence([fade(opacity, 1, fadeIn), fade(opacity, 0, fadeOut)]).start()
    clearTimeout(timer.current)
    timer.current = setTimeout(() => setOutcome(undefined), fadeIn + fadeOut)
  }
  const run = async () => {
    const own = ++latest.current
    try {
      const result = await scene.sendNormalOperations()
      const next = result.error === 0 ? 'success' : 'fail'
      GA_eventTrackClick(CUSTOM_GA_PARAMS.ExecuteManualSceneClick, { ControlInfo: next })
      show(own, next)
      // In a home of the user's own the code only means that the scene has gone.
      if (result.error === expired && !scene.isBelongToCurrenUser)
        SHARE_EXPIRED_ERROR_CONFIG['ERROR_CODE_SHARE_EXPIRED_405']?.defaultHandler?.(result)
    } catch (error) {
      LogUtil.error('SceneHomeScreen ', 'run ', scene.id, ' ', (error as Error)?.message)
      ToastUtil.showToast(I18n.t('encrypt_password_open_fail'))
    }
  }
  return { run, outcome, opacity }
}
