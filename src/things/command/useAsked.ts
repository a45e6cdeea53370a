import { useState } from 'react'

/** What the user has pressed last: a page marks it until `answer` is there, whatever the device says meanwhile. */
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
