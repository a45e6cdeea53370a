import { useEffect, useRef, useState } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import { useFront } from '../../../core/navigation/useFront'
import { onReconnect } from '../../../core/session/onReconnect'
import { PartnerPlayer } from './PartnerPlayer'

/**
 * Plays a partner's camera while the user sees the page. With a `deviceid` clips are listed, and the user is asked for
 * the camera's code if it needs one. If they enter none, they are asked again only when they press "Play".
 */
export function usePartnerPlayer(navigation: ScreenNavigation, deviceid?: string): PartnerPlayer {
  const hasClosedQuestion = useRef(false)
  const [player] = useState(() => {
    const askForCode = (isAgain: boolean, answer: (code?: string) => void) => {
      hasClosedQuestion.current = true
      navigation.push('VerificationInputScreen', {
        isAgain,
        verifyCodeCallBack(code?: string) {
          hasClosedQuestion.current = code === undefined
          answer(code)
        },
      })
    }
    return new PartnerPlayer(deviceid ? askForCode : undefined, deviceid)
  })
  const onFront = () => {
    player.tellMissedFailure()
    if (!hasClosedQuestion.current && !player.isPaused) player.play()
    hasClosedQuestion.current = false
  }
  useFront(navigation, onFront, () => player.stop())
  useEffect(
    () =>
      onReconnect(() => navigation.isFocused() && player.prompt === 'CUSTOM_CAMERA_NETWORK_OFFLINE' && player.play()),
    [navigation, player],
  )
  return player
}
