import type { ViewerRecord, ViewerStatus } from './Viewer'

type Entry = Record<string, any>

/** Finds what the phone has counted for a track. */
async function findEntry(peer: RTCPeerConnection, track: MediaStreamTrack | undefined): Promise<Entry | undefined> {
  if (!track) return undefined
  const report = await peer.getStats(track)
  let found: Entry | undefined
  for (const entry of (report as unknown as Map<string, Entry>).values())
    if (!found && 'bytesReceived' in entry && entry['ssrc'] && entry['kind'] === track.kind) found = entry
  return found
}

/** Returns a function that reads how much of a camera's live picture and sound has come since its last call. */
export function createStatistics(record: ViewerRecord): () => Promise<ViewerStatus | undefined> {
  const last = { audio: 0, video: 0 }
  const countNew = (kind: keyof typeof last, entry: Entry | undefined): number => {
    if (!entry) return 0
    const before = last[kind]
    last[kind] = entry['bytesReceived']
    return last[kind] - before
  }
  return async () => {
    const { rtcPeerConnection: peer, remoteStream: stream, hasNew } = record
    if (!peer || !stream || !hasNew) return undefined
    try {
      const video = await findEntry(peer, stream.getVideoTracks()[0])
      const audio = await findEntry(peer, stream.getAudioTracks()[0])
      return { bps: countNew('audio', audio) + countNew('video', video), fps: video?.['framesPerSecond'] || 0 }
    } catch {
      return undefined // the connection has ended meanwhile
    }
  }
}
