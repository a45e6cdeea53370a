/*
 * Tests the small helpers around a live picture (rewriting offers, writing rates, counting bytes)
 * and the phone camera's scene operations. The helpers run on plain objects that stand in for the
 * WebRTC connection, while the scene tests need a device from a simulated home.
 */
import { expect, test } from 'vitest'
import { aHome } from '../../../things/kits/aHome'
import { CameraBatteryOperation } from '../../../things/kits/CameraBatteryOperation'
import { I18n } from '../../../core/texts/I18n'
import templates from '../templates'
import { writeRate } from '../shared/writeRate'
import { createStatistics } from './readStatistics'
import { rewriteOffer } from './rewriteOffer'
import { SirenOperation } from './scenes'

test('names in an offer are replaced by numbers, each once', () => {
  const sdp = 'a=group:BUNDLE audio video data\na=mid:audio\na=mid:video\na=mid:audio\na=mid:data'
  // The second `a=mid:audio` stays, because replacing by a string changes the first match only.
  expect(rewriteOffer(sdp)).toBe('a=group:BUNDLE 0 1 2\na=mid:0\na=mid:1\na=mid:audio\na=mid:2')
  // The group line is matched as a whole, so one without video is left alone.
  expect(rewriteOffer('a=group:BUNDLE audio data\na=mid:video')).toBe('a=group:BUNDLE audio data\na=mid:1')
  expect(rewriteOffer('a=mid:0')).toBe('a=mid:0')
})

test('a rate of exactly one megabyte is still shown in kilobytes', () => {
  // 1,048,576 / 1024 is 1024.0, still in kilobytes; one byte more changes the unit.
  expect([0, 1_048_576, 1_048_577].map(writeRate)).toEqual(['0.0kb/s', '1024.0kb/s', '1.0Mb/s'])
})

test('statistics count what was received since the last call', async () => {
  const track = (kind: string) => ({ kind })
  const stream = { getVideoTracks: () => [track('video')], getAudioTracks: () => [track('audio')] }
  // `entry` reads this at each call, so raising it later simulates more traffic.
  let bytesReceived = 100
  const entry = (kind: string) => ({ kind, ssrc: 1, bytesReceived, ...(kind === 'video' && { framesPerSecond: 15 }) })
  const peer = {
    getStats: async ({ kind }: { kind: string }) =>
      new Map([
        ['a', { kind }],
        ['b', entry(kind)],
      ] as never),
  }
  const record = { hasNew: true, rtcPeerConnection: peer, remoteStream: stream } as never
  const read = createStatistics(record)
  // The first call counts from zero: 100 for sound plus 100 for the picture. The next one gets 30
  // + 30 = 60.
  expect(await read()).toEqual({ bps: 200, fps: 15 })
  bytesReceived = 130
  expect(await read()).toEqual({ bps: 60, fps: 15 })
})

test('in scenes, a battery condition and a siren action are read, described and stored', () => {
  const device = aHome(templates, { uiid: 65 }).things[0]!
  const read = (expression: string) => CameraBatteryOperation.createWithString(expression, device)
  // Only the battery part of the expression becomes a condition; the part about `torch` is
  // dropped.
  const [full] = read('update.params.battery>=80&&update.params.torch==1')
  expect([full!.value, full!.getServerStr()]).toEqual(['>=80', 'update.params.battery>=80'])
  expect(read('update.params.torch==1')).toEqual([])
  const low = new CameraBatteryOperation({ key: 'battery', device })
  expect([low.getServerStr(), low.getDesc()]).toEqual(['update.params.battery<=20', `${I18n.t('BATTERY_LESS')} 20%`])
  low.disable = true
  expect([low.getServerStr(), low.getDesc()]).toEqual(['', ''])
  // The stored 0 is ignored, as the operation's constructor sets its value to 1.
  const [siren] = SirenOperation.createWithObject({ alarm: 0 }, device, 'alarm')
  expect(siren!.getServerParams()).toEqual({ alarm: 1 })
})
