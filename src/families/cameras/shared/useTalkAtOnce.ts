import { when } from 'mobx'
import { useEffect, useState } from 'react'
import { appLock } from '../../../core/session/appLock'

declare module '../../../things/templates/template' {
  interface ScreenPropsTemplate {
    /** Opened from a doorbell's notice: the microphone is turned on with the picture. */
    isNeedTalk?: boolean
  }
}

/** Turns the microphone on once, with the first picture. Waits while the app is locked by a pattern. */
export function useTalkAtOnce(isNeedTalk: boolean | undefined, isPlaying: () => boolean, talk: () => unknown): void {
  const [first] = useState({ isPlaying, talk })
  useEffect(() => {
    if (!isNeedTalk) return undefined
    return when(
      () => first.isPlaying() && !appLock.isClosed(),
      () => void first.talk(),
    )
  }, [isNeedTalk, first])
}
