/** The Bluetooth remotes that a channel has learned, by address. */
export interface LearnedRemotes {
  outlet: number
  addr: string[]
}

const sorted = (addresses: readonly string[]): string[] => [...addresses].sort()
const count = (all: readonly LearnedRemotes[]): number => all.reduce((sum, { addr }) => sum + addr.length, 0)

/** The address that a longer list has gained. */
export function findLearnedAddress(
  held: readonly LearnedRemotes[],
  received: readonly LearnedRemotes[],
): string | undefined {
  if (count(received) <= count(held)) return undefined
  for (const { outlet, addr } of received) {
    const known = held.find((entry) => entry.outlet === outlet)
    if (!known) return addr[0]
    const before = sorted(known.addr)
    const learned = sorted(addr).find((address, index) => address !== before[index])
    if (learned) return learned
  }
  return undefined
}
