import { useState } from 'react'

/** What the user has opened on a lamp's page. It counts until the kind of light that the lamp shows (`shown`) changes. */
export function useOpened<T>(shown: unknown): [T | undefined, (next: T | undefined) => void] {
  const [opened, open] = useState<{ value: T | undefined; while: unknown }>()
  if (opened && opened.while !== shown) open(undefined)
  return [opened?.value, (value) => open({ value, while: shown })]
}
