import { useEffect, useRef, useState } from 'react'
import { I18n } from '../../../../core/texts/I18n'
import { listenForAdvertising } from '../../../../native/bluetooth'
import { DialogUtil } from '../../../../ui/dialogs/DialogUtil'
import type { LISTENING_LIGHT_PROTOCOL } from '../protocols/LISTENING_LIGHT_PROTOCOL'
import { checkBroadcastInfoIsRight, readBroadcast } from './broadcast'
import { mayPair } from './bluetooth'
import { sendCommand } from './sendCommand'

/** How long the page waits for the lamp. */
const pairingTimeout = 10_000

/** Listens for the answers of pairing lamps. Warns the user if the lamp was added as another type than it is. */
function listen({ addr, thing }: LISTENING_LIGHT_PROTOCOL): () => void {
  let last: string | undefined
  return listenForAdvertising(({ data }) => {
    const decoded = checkBroadcastInfoIsRight(data, addr)
    const heard = decoded && readBroadcast(decoded)
    if (!heard || heard.address === last) return
    last = heard.address
    if (heard.uiid && heard.uiid !== thing.uiid)
      DialogUtil.createWarnDialog({ title: I18n.t('Incorrect_QR_Code'), desc: I18n.t('Ask_Right_Code') })
  })
}

/** Pairs the lamp with this home's address; the lamp accepts that only during its own pairing time. */
export function usePairing(lamp: LISTENING_LIGHT_PROTOCOL): { isPairing: boolean; pair(): void } {
  const [isPairing, setPairing] = useState(false)
  const end = useRef<() => void>(undefined)
  useEffect(() => () => end.current?.(), [])

  const pair = async () => {
    end.current?.()
    setPairing(true)
    if (lamp.answersPairing && !(await mayPair())) return setPairing(false)
    const stop = lamp.answersPairing ? listen(lamp) : undefined
    const timer = setTimeout(() => end.current?.(), pairingTimeout)
    end.current = () => {
      clearTimeout(timer)
      stop?.()
      end.current = undefined
      setPairing(false)
    }
    if (!(await sendCommand(lamp, lamp.pairCommand))) end.current?.()
  }
  return { isPairing, pair: () => void pair() }
}
