import type { Thing } from '../../things/model/Thing'

/** What the local network asks of the things; filled by the composition root. */
export const lanWorld = {
  /** The devices of the current home, as an observable list. */
  getThings: (): Thing[] => [],
  /** A device's record has been seen or has changed, or it is gone. */
  onMdnsServiceEvent: (_kind: 'update' | 'remove', _txt: Record<string, any>, _serviceName: string): void => undefined,
}
