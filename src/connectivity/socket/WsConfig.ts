/** Settings of the WebSocket. The cloud can change those of the heartbeat. */
export const WsConfig = {
  /** Pause before the dispatch server is asked again, in milliseconds. */
  sleepTime: 1000 * (3 + 4 * Math.random()),
  /** The heartbeat setting that the cloud sends with `hbInterval`. The app only keeps it. */
  hb: 5000,
  /** Seconds between two pings. */
  hbInterval: 20,
  /** Whether to ask the dispatch server for each connection, and not reuse a known host. */
  nocacheurl: false,
}
export type WsSettings = typeof WsConfig

export const socketPath = '/api/ws'
/** Version of the messages, sent to the cloud with `userOnline`. */
export const protocolVersion = 8
/** How long the app waits for the answer to `userOnline`, its first message, in milliseconds. */
export const onlineTimeout = 6000
