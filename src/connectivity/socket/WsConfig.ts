/** Settings of the long connection; the cloud may change the heartbeat for the rest of the run. */
export const WsConfig = {
  /** Before the dispatch server is asked once more, in milliseconds. */
  sleepTime: 1000 * (3 + 4 * Math.random()),
  hb: 5000,
  /** Seconds between two pings. */
  hbInterval: 20,
  /** Ask the dispatch server for each connection. */
  nocacheurl: false,
}
export type WsSettings = typeof WsConfig

export const socketPath = '/api/ws'
/** Version of the messages, told to the cloud with `userOnline`. */
export const protocolVersion = 8
export const onlineTimeout = 6000
