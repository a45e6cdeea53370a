import { useEffect, useState } from 'react'
import { DangerButton } from '../../ui/page/Buttons'

const wait = 5

/** For what nobody can take back: it works once there was time to read what it does. */
export function CountdownButton({ name, busy, onPress }: { name: string; busy?: boolean; onPress(): unknown }) {
  const [left, setLeft] = useState(wait)
  useEffect(() => {
    const timer = setInterval(() => setLeft((seconds) => Math.max(0, seconds - 1)), 1000)
    return () => clearInterval(timer)
  }, [])
  return (
    <DangerButton
      name={left ? `${name} (${left})` : name}
      busy={busy}
      disabled={left > 0}
      isIdle={left > 0}
      onPress={onPress}
    />
  )
}
