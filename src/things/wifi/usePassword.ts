import { useState } from 'react'

/** Passwords by the name of their network. */
export type Passwords = Readonly<Record<string, string>>

interface Entry {
  ssid: string
  password: string
}

/**
 * The password of a network: what the user has typed for it, else what was typed for the last try (`tried`, a new record for
 * each), else what the app remembers.
 */
export function usePassword(
  ssid: string,
  remembered: Passwords,
  tried?: Entry,
): [password: string, type: (password: string, network?: string) => void, isTyped: boolean] {
  const [typed, setTyped] = useState<Entry & { after?: Entry }>()
  // without a name yet it was typed before the phone has named its network
  const isTyped = typed !== undefined && typed.after === tried && (typed.ssid === ssid || !typed.ssid)
  const last = isTyped ? typed.password : tried?.ssid === ssid ? tried.password : remembered[ssid]
  const type = (password: string, network = ssid) => setTyped({ ssid: network, password, after: tried })
  return [last ?? '', type, isTyped]
}
