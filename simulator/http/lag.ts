/** `LAG=400` makes every answer of the cloud, the long connection and the local network that many ms late. */
const oneWay = Number(process.env['LAG'] ?? 0) / 2

/** Runs `act` when a message arrives: at once, or after half of `LAG`. */
export function whenArrived(act: () => void): void {
  if (oneWay) setTimeout(act, oneWay)
  else act()
}
/** Waits as long as a request takes to the cloud, or the answer back. */
export const waitForNetwork = (): Promise<void> => new Promise(whenArrived)
