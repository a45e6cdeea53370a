/** `LAG=400` makes every answer of the cloud, the long connection and the local network that many ms late. */
const oneWay = Number(process.env['LAG'] ?? 0) / 2

/** Runs `act` when a message has arrived: at once, or after `LAG`. */
export function arrive(act: () => void): void {
  if (oneWay) setTimeout(act, oneWay)
  else act()
}
/** The time of a request's way to the cloud, or of the answer's way back. */
export const travel = (): Promise<void> => new Promise(arrive)
