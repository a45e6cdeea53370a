import { useEffect, useRef, useState } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { SmallKey } from '../../../things/kits/advertising/SmallKey'
import { Bluetooth } from '../../../ui/icons'

const pairingTime = 5000

/** A key that pairs the fan with this home. The fan accepts the code only while it is in pairing mode itself. */
export function PairKey({ onPair }: { onPair(): Promise<boolean> }) {
  const [isPairing, setPairing] = useState(false)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])
  const endPairing = () => {
    clearTimeout(timer.current)
    setPairing(false)
  }
  const pair = async () => {
    endPairing()
    setPairing(true)
    timer.current = setTimeout(endPairing, pairingTime)
    if (!(await onPair())) endPairing()
  }
  const text = I18n.t(isPairing ? 'Pairing_Bluetooth_Light' : 'Pair_Bluetooth_Light')
  return <SmallKey icon={Bluetooth} text={text} isOn={isPairing} onPress={() => void pair()} />
}
