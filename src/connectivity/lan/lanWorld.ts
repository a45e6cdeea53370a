import type { Device } from '../device'

/** What this folder needs from `src/things`. `src/start` sets the functions. */
export const lanWorld = {
  /** The devices of the current home, as an observable list. */
  getThings: (): readonly Device[] => [],
  /** Whether the user lets this device be controlled over the local network. */
  isAllowed: (_thing: Device): boolean => true,
  /** A device's record has been seen or has changed, or it is gone. */
  onMdnsServiceEvent: (_kind: 'update' | 'remove', _txt: Record<string, any>, _serviceName: string): void => undefined,
}
