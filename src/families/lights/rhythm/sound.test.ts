/*
 * Feeds synthetic tones to `SoundAnalyser` and sample colours to the frame encoder, and checks
 * what comes out. The analyser carries state from one piece of sound to the next, so tests reuse
 * one where fading or flashing matters and create a new one where earlier sound would disturb the
 * result. At 44,100 samples a second, a piece of 1024 lasts about 23 ms.
 */
import { expect, it } from 'vitest'
import { DEFAULT_COLOR_HOT1, getEdges, MODE_AUTO, MODE_SYNC, SoundAnalyser, toYxy } from './analyser'
import { _createSendData, checksum, toCd } from './frame'

/** 1024 samples of a tone, as a microphone gives them. `at` counts such pieces since the tone began. */
const tone = (hertz: number, strength: number, at = 0) =>
  Array.from({ length: 1024 }, (_, index) =>
    Math.round(32_767 * strength * Math.sin((2 * Math.PI * hertz * (index + 1024 * at)) / 44_100)),
  )
/** An analyser of sound for so many lights, at a brightness of 80%. */
function createAnalyser(lights: number) {
  const analyser = new SoundAnalyser()
  analyser.setBrightnessPercent(80)
  analyser.setGroupSize(lights)
  analyser.setDefaultColor(DEFAULT_COLOR_HOT1)
  return analyser
}
/** How bright each light becomes with this sound. */
const getBrightnesses = (analyser: SoundAnalyser, samples: number[]) =>
  analyser.analysePCMs16(samples).groups.map(({ brightness }) => Math.round(brightness))

it('puts the colours of the lamps into frames', () => {
  // The token is the highest unsigned 32-bit number, which a signed conversion would turn into -1.
  const packet = {
    token: 4_294_967_295,
    seq: 1,
    rd: [{ rid: 1, cd: toCd([21.26, 0.64, 0.33], 50), isSuccessStart: true }],
  }
  // Brightness 50 becomes 511.5 of 1023, rounded to 512. The keys must stand in the order of
  // `packet`, because the text is compared as a whole.
  const text = `{"token":4294967295,"seq":1,"rd":[{"rid":1,"cd":[6400,3300,2126,512],"isSuccessStart":true}]}`
  const frame = _createSendData(packet)
  expect([...frame.subarray(0, 6)]).toEqual([0x55, 0xaa, 0, 0, 0, text.length])
  expect(new TextDecoder().decode(frame.subarray(6, -4))).toBe(text)
  // The checksum skips the two magic bytes and itself. `getUint32` reads the highest byte first,
  // as `_intToByte` writes it.
  expect(new DataView(frame.buffer).getUint32(frame.length - 4)).toBe(checksum(frame.subarray(2, -4)))
  // The well-known check value of CRC-32 for these nine digits.
  expect(checksum(new TextEncoder().encode('123456789'))).toBe(0xcbf43926)
  expect([toCd([0, 0, 0], 100)[3], toCd([0, 0, 0], 0)[3]]).toEqual([1023, 0])
})

it('gives each lamp its own part of the music, soft or loud, and leaves silence dark', () => {
  for (const strength of [0.02, 0.8]) {
    const analyser = createAnalyser(3)
    expect(getBrightnesses(analyser, tone(60, strength))).toEqual([80, 0, 0])
    // A new analyser, because the first still holds the low tone that has to fade below.
    expect(getBrightnesses(createAnalyser(3), tone(4000, strength))).toEqual([0, 0, 80])
    // 80 silent pieces are about 1.9 seconds.
    const dark = Array.from({ length: 80 }, () => getBrightnesses(analyser, Array(1024).fill(0))[0]!)
    expect([dark[0]! > 60, dark.at(-1)]).toEqual([true, 0]) // it falls softly
  }
})

it('flashes no more than three times a second', () => {
  const analyser = createAnalyser(1)
  // A loud piece in every four makes almost eleven beats a second, over about ten seconds; the
  // limit of 30 rises below follows from that.
  const shown = Array.from({ length: 430 }, (_, at) => getBrightnesses(analyser, tone(100, at % 4 ? 0 : 0.5, at))[0]!)
  const rises = shown.filter((value, at) => at > 0 && value > shown[at - 1]! + 8).length
  // Without a lower bound, lamps that stay dark would pass too.
  expect(rises).toBeGreaterThan(5)
  expect(rises).toBeLessThanOrEqual(30)
})

it('shows one colour on all lamps, or another on each', () => {
  const analyser = createAnalyser(2)
  // Joined to text, because a `Set` would count two equal arrays as different.
  const getColors = () => analyser.analysePCMs16(tone(60, 0.5)).groups.map(({ color }) => color.RGB.join())
  analyser.setCustomColor([[255, 0, 0], [0, 0, 255]]) // prettier-ignore
  analyser.setMode(MODE_SYNC)
  expect(new Set(getColors()).size).toBe(1)
  analyser.setMode(MODE_AUTO)
  expect(new Set(getColors()).size).toBe(2)
  expect(toYxy([255, 0, 0]).map((part) => Number(part.toFixed(2)))).toEqual([21.26, 0.64, 0.33])
})

it('gives every lamp its own range of frequencies', () => {
  // No lamps still give one edge, and 60 lamps test that narrow ranges don't collapse into equal
  // edges.
  for (const count of [0, 1, 7, 60]) {
    const edges = getEdges(count)
    expect(edges.every((edge, at) => at === 0 || edge > edges[at - 1]!)).toBe(true)
    expect(edges).toHaveLength(count + 1)
  }
})
