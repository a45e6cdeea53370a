import { useState } from 'react'

/**
 * Keeps the value that the user has set with a slider until `onChange` has ended. Then `value` counts again, also if
 * the change was refused. Changes of `value` meanwhile don't move the thumb under the finger.
 */
export function useHeld(value: number, onChange: (value: number) => unknown) {
  const [held, setHeld] = useState<number>()
  const finish = async (next: number) => {
    setHeld(next)
    await onChange(next)
    setHeld((latest) => (latest === next ? undefined : latest))
  }
  return {
    value: held ?? value,
    onChange: setHeld,
    onConfirm: (next: number) => void finish(next),
    onCancel: () => setHeld(undefined),
  }
}
