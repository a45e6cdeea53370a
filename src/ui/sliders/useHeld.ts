import { useState } from 'react'

/**
 * What a finger has set stays until `onChange` has ended: then `value` holds, also where it was refused. Nothing that is
 * told meanwhile moves the thumb under the finger.
 */
export function useHeld(value: number, onChange: (value: number) => unknown) {
  const [held, hold] = useState<number>()
  const finish = async (next: number) => {
    hold(next)
    await onChange(next)
    hold((latest) => (latest === next ? undefined : latest))
  }
  return {
    value: held ?? value,
    onChange: hold,
    onConfirm: (next: number) => void finish(next),
    onCancel: () => hold(undefined),
  }
}
