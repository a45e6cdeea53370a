import type { Params } from '../device'

interface Bridge {
  /** IPv4 address; missing while it isn't known. */
  ip?: string
  devices: Record<string, Params>
}
export type BridgeMap = Readonly<Record<string, Bridge>>

let bridges: BridgeMap = {}
/** The user's registration at each bridge. Treat it like a password. */
const usernames: Record<string, string> = {}

/** The Hue bridges that were found on the local network. Their ids are in lower case. */
export const HueBridgeLocal = {
  /** The user's registrations, by the bridges' ids. */
  usernames: usernames as Readonly<Record<string, string>>,
  getBridges: (): string[] => Object.keys(bridges),
  getBridgeIP: (id: string): string | undefined => bridges[id.toLowerCase()]?.ip,
  /** The ids of a bridge's lights. */
  getDevices: (id: string): string[] => Object.keys(bridges[id.toLowerCase()]?.devices ?? {}),
  /** The last record of one light. */
  getSpecificDevice: (id: string, deviceId: string): Params | undefined => bridges[id.toLowerCase()]?.devices[deviceId],
  /** Replaces the bridges by what `update` makes of them. */
  changeBridgeMap(update: (current: BridgeMap) => BridgeMap): void {
    bridges = update(bridges)
  },
  /** The user's registration at a bridge. */
  getLANToken: (id: string): string | undefined => usernames[id.toLowerCase()],
  /** Sets the user's registration at a bridge. */
  setLANToken: (id: string, userName: string) => Object.assign(usernames, { [id.toLowerCase()]: userName }),
  clear(): void {
    bridges = {}
    for (const id of Object.keys(usernames)) delete usernames[id]
  },
}
