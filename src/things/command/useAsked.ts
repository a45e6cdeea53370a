import { useState } from 'react'

/** The choice that the user has pressed last, to mark it until the device has answered; and a function that sets it. */
export function useAsked<K extends string | number>() {
  const [asked, setAsked] = useState<{ key: K; answer: Promise<unknown> }>()
  const ask = async <A>(key: K, answer: Promise<A>): Promise<A> => {
    setAsked({ key, answer })
    try {
      return await answer
    } finally {
      setAsked((latest) => (latest?.answer === answer ? undefined : latest))
    }
  }
  return [asked?.key, ask] as const
}
