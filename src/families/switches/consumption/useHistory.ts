import dayjs from 'dayjs'
import { useEffect, useRef, useState } from 'react'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenNavigation } from '../../../core/module'
import { useReturn } from '../../../core/navigation/useReturn'
import { I18n } from '../../../core/texts/I18n'
import { now } from '../../../core/util/now'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'

/** The error of a device that has no time yet, so that it can't name the hours. */
const withoutTime = 100_000_190

interface Loaded<T> {
  history: T
  /** Days are counted back from here. */
  at: Date
}

/**
 * Asks for the history when the page opens. If that fails, the user can try again or go back. A history of an earlier hour is
 * asked for again when the user returns to the page, and stays if that fails.
 */
export function useHistory<T>(navigation: ScreenNavigation, ask: () => Promise<T>): Partial<Loaded<T>> {
  const [loaded, setLoaded] = useState<Loaded<T>>()
  const latest = useRef(ask)
  useEffect(() => void (latest.current = ask))
  useEffect(() => {
    let isOpen = true
    let dialog: { close(): void } | undefined
    const loadHistory = async () => {
      try {
        const history = await latest.current()
        if (isOpen) setLoaded({ history, at: new Date(now()) })
      } catch (reply) {
        const { error, message } = reply as { error?: number; message?: string }
        LogUtil.error('consumption ', error ?? message)
        if (isOpen) fail(error)
      }
    }
    const fail = (error?: number) => {
      dialog = DialogUtil.createWarnDialog({
        title: I18n.t(error === withoutTime ? 'LOADED_FAILED_UTC_RESON' : 'CONSUMPTION_STATISTICS_DIALOG'),
        confirmText: I18n.t('CONSUMPTION_STATISTICS_DIALOG_RETRY'),
        confirmCallBack: () => void loadHistory(),
        cancelText: I18n.t('CANCEL'),
        cancelCallBack: () => void (navigation.isFocused() && navigation.goBack()), // another page may have opened meanwhile
      })
    }
    void loadHistory()
    return () => {
      isOpen = false
      dialog?.close()
    }
  }, [navigation])
  /** Whether an earlier return still waits for the answer, as a device answers one question at a time. */
  const isAskingAgain = useRef(false)
  useReturn(navigation, async () => {
    if (!loaded || isAskingAgain.current || dayjs(loaded.at).isSame(now(), 'hour')) return
    isAskingAgain.current = true
    try {
      const history = await ask()
      setLoaded({ history, at: new Date(now()) })
    } catch (error) {
      LogUtil.warn('consumption ', nameFailure(error))
    }
    isAskingAgain.current = false
  })
  return loaded ?? {}
}
