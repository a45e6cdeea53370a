import { useState } from 'react'

/** What the user has chosen on a page. It counts until the device's own state (`reported`) changes. */
export function useChosen<T>(reported: unknown): [T | undefined, (next: T | undefined) => void] {
  const [chosen, choose] = useState<{ value: T | undefined; while: unknown }>()
  if (chosen && chosen.while !== reported) choose(undefined)
  return [chosen?.value, (value) => choose({ value, while: reported })]
}
