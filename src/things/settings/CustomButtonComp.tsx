import { useEffect, useState } from 'react'
import { MainButton, QuietButton } from '../../ui/page/Buttons'

interface Props {
  /** "confirm" can be pressed only after a countdown, so that the user reads the text. */
  type?: string
  label: string
  onPress(): unknown
  busy?: boolean
}
const countdownSeconds = 5

function useCountdown(isWanted: boolean): number {
  const [count, setCount] = useState(isWanted ? countdownSeconds : 0)
  const isOver = count === 0
  useEffect(() => {
    if (isOver) return undefined
    const timer = setInterval(() => setCount((last) => Math.max(0, last - 1)), 1000)
    return () => clearInterval(timer)
  }, [isOver])
  return count
}

/** A button below a warning: with the type "confirm" it agrees, otherwise it goes back. */
export function CustomButtonComp({ type, label, onPress, busy }: Props) {
  const isConfirm = type === 'confirm'
  const count = useCountdown(isConfirm)
  const Button = isConfirm ? MainButton : QuietButton
  return <Button name={count > 0 ? `${label} (${count})` : label} disabled={count > 0} busy={busy} onPress={onPress} />
}
