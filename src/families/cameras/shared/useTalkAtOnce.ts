import { when } from 'mobx'
import { useEffect, useState } from 'react'
import { appLock } from '../../../core/session/appLock'

declare module '../../../things/templates/template' {
  interface ScreenPropsTemplate {
    /** Somebody stands at the door, and a notice has been touched: the talk begins with the picture. */
    isNeedTalk?: boolean
  }
}

/** Talks once, with the first picture; not for whoever merely has the locked phone in their hand. */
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
