import { beforeEach, expect, test, vi } from 'vitest'
import { aHome } from '../../../things/kits/aHome'
import templates from '../templates'
import { LiveLine } from './LiveLine'
import { Viewer, type ViewerStatus } from './Viewer'

let tell: (status: ViewerStatus) => void
const viewer = new Viewer('test', {})
const microphone = vi.spyOn(viewer, 'setLocalAudioTracksEnabled').mockReturnValue(false)
beforeEach(() => {
  vi.clearAllMocks()
  vi.spyOn(viewer, 'startView').mockImplementation(async (_, __, onStatus, { deviceid }) => {
    viewer.stopViewer()
    viewer.viewer = { deviceid, hasNew: true }
    tell = onStatus
  })
})

test('a page that goes late leaves the line of the next one alone', () => {
  const { things } = aHome(templates, { uiid: 65 }, { uiid: 65 })
  const [first, second] = things.map((thing) => new LiveLine(viewer, thing)) as [LiveLine, LiveLine]
  first.open()
  first.leave()
  second.open()
  first.close()
  expect(viewer.viewer).toMatchObject({ deviceid: things[1]!.deviceid, hasNew: true })

  // and what lay below another one takes the line back
  first.open()
  second.comeBack()
  expect(viewer.viewer.deviceid).toBe(things[1]!.deviceid)
  second.close()
  first.close()
})

test('a photo waits for the line that a question of the phone’s has taken away', async () => {
  const line = new LiveLine(viewer, aHome(templates, { uiid: 65 }).things[0]!)
  line.open()
  const fetching = line.getFetch()
  const webrtcFetch = { close: () => undefined } as never
  viewer.viewer.webrtcFetch = webrtcFetch
  tell({ videoState: 'connected' })
  expect(await fetching).toBe(webrtcFetch)
  line.close()
})

test('who has left before the line was back isn’t heard on it', async () => {
  const line = new LiveLine(viewer, aHome(templates, { uiid: 65 }).things[0]!)
  line.open()
  const connect = async () => {
    tell({ videoState: 'connected' })
    await Promise.resolve()
  }
  await connect()
  await line.talk() // there was no microphone: a new line begins
  expect(viewer.startView).toHaveBeenCalledTimes(2)
  microphone.mockReturnValue(true)
  line.leave()
  await connect()
  expect(line.isTalking).toBe(false)
  line.comeBack()
  await line.talk()
  expect(line.isTalking).toBe(true)
  line.close()
})
