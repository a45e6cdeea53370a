import { useEffect, useRef, useState } from 'react'
import { AppState } from 'react-native'
import type { ScreenNavigation } from '../../../core/module'
import { onReconnect } from '../../../core/session/onReconnect'
import { useFront } from '../../../core/navigation/useFront'
import { PartnerPlayer } from './PartnerPlayer'

/**
 * Plays while the page is in front, and the app too. The camera's own page names its `deviceid`: there a camera that wants
 * its code gets it, and clips are kept. Who turns back without the code isn't asked again by itself.
 */
export function usePartnerPlayer(navigation: ScreenNavigation, deviceid?: string): PartnerPlayer {
  const isAsking = useRef(false)
  const hasTurnedBack = useRef(false)
  const [player] = useState(() => {
    const ask = (isAgain: boolean, answer: (code?: string) => void) => {
      isAsking.current = hasTurnedBack.current = true
      navigation.push('VerificationInputScreen', {
        isAgain,
        verifyCodeCallBack(code?: string) {
          hasTurnedBack.current = code === undefined
          answer(code)
        },
      })
    }
    return new PartnerPlayer(deviceid ? ask : undefined, deviceid)
  })
  const come = () => {
    isAsking.current = false
    if (!hasTurnedBack.current && !player.isPaused) player.play()
    hasTurnedBack.current = false
  }
  useFront(navigation, come, () => player.leave())
  useEffect(() => {
    const isHere = () => !isAsking.current && navigation.isFocused()
    const subscription = AppState.addEventListener('change', (state) => {
      if (!isHere()) return
      if (state !== 'active') return player.rest()
      player.comeBack()
      if (player.phase === 'resting' && !player.isPaused) player.play()
    })
    const stop = onReconnect(() => isHere() && player.prompt === 'CUSTOM_CAMERA_NETWORK_OFFLINE' && player.play())
    return () => {
      subscription.remove()
      stop()
    }
  }, [navigation, player])
  return player
}
