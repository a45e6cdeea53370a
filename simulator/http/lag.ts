/** `LAG=400` makes every answer of the cloud, the long connection and the local network that many ms late. */
const oneWay = Number(process.env['LAG'] ?? 0) / 2

/** What has been sent arrives, in its order: at once, unless the world is a slow one. */
export function arrive(act: () => void): void {
  if (oneWay) setTimeout(act, oneWay)
  else act()
}
/** The way there, or the way back. */
export const travel = (): Promise<void> => new Promise(arrive)
