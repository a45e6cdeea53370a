import { reaction } from 'mobx'
import { useCallback, useEffect, useRef } from 'react'
import { I18n } from '../../core/texts/I18n'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import type { Thing } from '../model/Thing'

const noKey = -1

/**
 * Returns a function that asks the user to wake a sleeping sensor with its button, and calls `again` once it is awake, to
 * send what it didn't get.
 */
export function useWaking(thing: Thing | undefined): (again: () => unknown) => void {
  const question = useRef<ReturnType<typeof DialogUtil.createNormalDialog>>(undefined)
  const missed = useRef<() => unknown>(undefined)
  const protocol = thing?.protocol
  useEffect(() => {
    if (!protocol) return undefined
    const forgetKey = () => protocol.updateParams({ key: noKey }) // otherwise the next press would look like no change
    forgetKey()
    const stop = reaction(
      (): unknown => protocol.getReported('key'),
      (key) => {
        if (key === noKey) return
        forgetKey()
        if (!question.current) return
        question.current.close()
        question.current = undefined
        missed.current?.()
      },
    )
    return () => {
      stop()
      question.current?.close()
    }
  }, [protocol])
  return useCallback(
    (again) => {
      question.current?.close()
      missed.current = again
      const dialog = DialogUtil.createNormalDialog({
        title: I18n.t('DEVICE_ASLEEP', { name: thing?.name ?? '' }),
        desc: I18n.t('DEVICE_WAKE'),
        operations: [{ text: I18n.t('CANCEL') }],
        onClosed: () => void (question.current === dialog && (question.current = undefined)),
      })
      question.current = dialog
    },
    [thing],
  )
}
