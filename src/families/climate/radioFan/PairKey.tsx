import { useEffect, useRef, useState } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { SmallKey } from '../../../things/kits/advertising/SmallKey'
import { Bluetooth } from '../../../ui/icons'

const pairingTime = 5000

/** Sends the code that binds the receiver to this home; the receiver takes it while its own pairing time runs. */
export function PairKey({ onPair }: { onPair(): Promise<boolean> }) {
  const [isPairing, setPairing] = useState(false)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])
  const end = () => {
    clearTimeout(timer.current)
    setPairing(false)
  }
  const pair = async () => {
    end()
    setPairing(true)
    timer.current = setTimeout(end, pairingTime)
    if (!(await onPair())) end()
  }
  const text = I18n.t(isPairing ? 'Pairing_Bluetooth_Light' : 'Pair_Bluetooth_Light')
  return <SmallKey icon={Bluetooth} text={text} isOn={isPairing} onPress={() => void pair()} />
}
