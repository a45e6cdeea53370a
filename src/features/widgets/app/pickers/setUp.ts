import { useEffect, useRef, useState } from 'react'
import { AppState } from 'react-native'
import { nameFailure } from '../../../../core/errors/nameFailure'
import { ERROR_CODE_V2_MAP, HttpErrorCodes } from '../../../../core/errors/HttpErrorCodes'
import { attempt } from '../../../../core/launch/attempt'
import { LogUtil } from '../../../../core/log/LogUtil'
import { globalNavigate } from '../../../../core/navigation/navigation'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { CommonUtils } from '../../../../core/util/CommonUtils'
import { PhoneModule } from '../../../../native/services'
import type { WidgetTask } from '../../../../native/widgets'
import { isTokenRefused } from '../../../../things/model/asksToSignIn'
import { onBackKey } from '../../../../ui/overlays/backKey'
import { useOnce } from '../../../../ui/touch/useOnce'
import { LoadingUtil } from '../../../../ui/toasts/LoadingUtil'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { endSetUp, type NewWidget } from '../../core/newWidget'
import { checkShown } from '../follow'
import { trackUtils } from '../trackUtils'
import type { WidgetController } from '../WidgetController'

export interface PickerProps {
  /** The phone's request for a new widget, with its id. The phone's home screen is called the host here. */
  taskData: Partial<WidgetTask>
  onFinishCallBck?(): void
}
interface SetUp extends PickerProps {
  widget: NewWidget
  controller: WidgetController
  /** Reads what is offered. Fails with the cloud's answer. */
  load(): Promise<unknown>
  /** Stores the choice under the widget's id. Fails if the storage does. */
  store(appWidgetId: string): Promise<void>
}

/** In ms: the page slides in before the loading overlay covers it. */
const firstPause = 200
/** In ms: the user doesn't wait longer for the report to the statistics. */
const maxReportTime = 1000

/** Sets up a new widget of any kind: loads the choices, stores the chosen one and informs the phone's widget host. */
export function useSetUp({ taskData, onFinishCallBck, widget, controller, load, store }: SetUp) {
  const [hasInitData, setInitData] = useState(false)
  /** The cloud hasn't sent the choices: the list may be incomplete. */
  const [hasFailed, setFailed] = useState(false)
  /** The host has dropped the widget while the user was elsewhere. */
  const isDropped = useRef(false)
  /** The user is sent to the phone's settings, and comes back. */
  const isAtSettings = useRef(false)
  /** The result of the set-up is being sent to the host, which gets it only once. */
  const isEnding = useRef(false)
  /** The page is closed, though the choice may still be on its way into the storage. */
  const isGone = useRef(false)

  /** Closes the app, so that the user is back at the phone's home screen. */
  const leave = () => {
    onFinishCallBck?.()
    PhoneModule.exitApp()
    globalNavigate('AppNavigator') // where the app stands should it be opened again before it has ended
  }
  /** Tells the host to drop the widget. */
  const giveUp = () => void attempt('give up widget', async () => endSetUp(widget, 0, taskData))
  /** Called when the user has left the page. Keeps the widget if a sign-in leads back here, or another has come since. */
  const abandon = () => {
    if (isEnding.current) return
    const isPending = widget.store.createTaskData.appWidgetId === taskData.appWidgetId
    if (isPending && currentUserStore.at) giveUp()
  }
  const cancel = () => {
    if (isEnding.current) return
    isEnding.current = true
    if (!isDropped.current) giveUp() // otherwise the host knows, and may wait for the next one
    leave()
  }

  const [isSaving, save] = useOnce(async () => {
    if (isDropped.current) {
      PhoneModule.showToast(I18n.t('WIDGET_DROPPED'))
      return leave()
    }
    const { appWidgetId } = taskData
    isEnding.current = true
    try {
      await controller.saveLogin()
      await store(String(appWidgetId))
    } catch (error) {
      LogUtil.error('widget set-up ', nameFailure(error))
      isEnding.current = false
      if (isGone.current) abandon()
      return toast('operat_fail_retry')
    }
    await controller.updateAll()
    endSetUp(widget, appWidgetId!, taskData)
    void attempt('widgets', checkShown) // the app may live on, and the device stand in a home that it hasn't read yet
    await attempt('widget report', () => trackUtils.widgetTrack(true), maxReportTime)
    if (!isGone.current) leave() // a user who has gone to another page stays there
  })

  const loadChoices = async (isFirst: boolean): Promise<void> => {
    const result = isFirst && controller.isNeedInit() ? await controller.init() : {}
    if (isTokenRefused(result)) return HttpErrorCodes.interceptorWithV2(result)
    await load()
  }
  const start = async (isFirst = true): Promise<void> => {
    const { ERROR_CODE_V2_MAP_ACCESS_TOKEN_ERROR: notSignedIn } = ERROR_CODE_V2_MAP
    if (!currentUserStore.at) return HttpErrorCodes.interceptorWithV2(notSignedIn)
    const reading = loadChoices(isFirst).then(
      () => setFailed(false),
      (error: unknown) => {
        LogUtil.warn('widget set-up ', nameFailure(error)) // there is what was known before
        setFailed(true)
        const code = HttpErrorCodes._getErrorCode(error)
        if (isTokenRefused(code)) HttpErrorCodes.interceptorWithV2(code)
      },
    )
    const isQuick = await Promise.race([reading.then(() => true), CommonUtils.sleep(firstPause)])
    if (isGone.current) return
    if (!isQuick && !(await LoadingUtil.during(reading))) setFailed(true) // until the answer comes after all
    setInitData(true)
  }

  const latest = useRef({ abandon, cancel, giveUp, start })
  useEffect(() => void (latest.current = { abandon, cancel, giveUp, start }))
  useEffect(() => {
    isGone.current = false
    const timer = setTimeout(() => void latest.current.start())
    const listening = AppState.addEventListener('change', (state) => {
      if (state === 'active') isAtSettings.current = false
      if (state !== 'background' || isAtSettings.current || isDropped.current || isEnding.current) return
      isDropped.current = true
      latest.current.giveUp()
    })
    const stop = onBackKey(() => void latest.current.cancel())
    return () => {
      clearTimeout(timer)
      listening.remove()
      stop()
      isGone.current = true
      latest.current.abandon()
    }
  }, [])
  return {
    hasInitData,
    hasFailed,
    retry: () => void start(false),
    isSaving,
    save,
    cancel,
    isAtSettings,
    isDropped: () => isDropped.current,
  }
}
