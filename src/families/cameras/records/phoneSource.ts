import { isRecord } from '../../../core/util/outside'
import { Queues } from '../../../native/Queues'
import type { MotionEvent, WebrtcFetch } from '../../../connectivity/cameras/WebrtcFetch'
import { findFetch } from '../webrtc/viewers'
import { pageSize, type Recording, type RecordSource } from './Recording'

/** A recording on an old phone that serves as a camera. */
export interface PhoneRecording extends Recording {
  event: MotionEvent
}
const toRecording = (event: MotionEvent): PhoneRecording => ({
  id: String(event.id),
  at: event.start,
  seconds: Math.max(0, Math.round((event.end - event.start) / 1000)),
  event,
})

/**
 * Recordings on an old phone that serves as a camera. They come over the connection of its live page, which stays open
 * below other pages.
 */
export function createPhoneSource(deviceid: string): RecordSource<PhoneRecording> {
  const connection = (): WebrtcFetch => {
    const fetch = findFetch(deviceid)
    if (!fetch) throw new Error('no connection')
    return fetch
  }
  const queue = new Queues()
  /** Loads one picture at a time, as the connection is slow. */
  const inTurn = <T>(work: () => Promise<T>): Promise<T> => queue.run('pictures', work)
  return {
    async readPage(before, after) {
      const found = await (after === undefined
        ? connection().fetchMotionRecord({ from: before, num: pageSize })
        : connection().fetchPlayMotionRecord({ from: after, last: before, num: pageSize }))
      if (!found) throw new Error('no answer')
      return found.filter(isRecord).map(toRecording)
    },
    async readDays(startAt, endAt) {
      const answer = await connection().fetchIPCVideoMark({ startAt, endAt })
      if (!answer || answer.error !== 0) throw new Error('no answer')
      const days = answer.marks.filter((mark) => isRecord(mark) && mark.videoNum > 0)
      return days.map(({ timeStamp }) => timeStamp)
    },
    savePicture: ({ event }, file) => inTurn(() => connection().fetchImage(event.imageId, file)),
    async saveClip({ event }, file) {
      await connection().fetchVideo(event.id, file)
      return true
    },
    async remove({ event }) {
      const answer = await connection().deleteMotionEvent(event.id)
      return answer !== 0 && answer.error === '0'
    },
  }
}
