/*
 * Checks how a lamp's params become the light that a page shows, and how a change on the page
 * becomes params to send. The tests build their lamps with aLamp, which makes a home from the
 * templates and hands back the thing, its protocol and the helper set. thing.updateParams stands
 * in for a report from the lamp, after which the getters and getTabs are read again. What set
 * returns doesn't reach the thing until a test passes it to updateParams, so the later steps of a
 * test depend on the reports before them.
 */
import { expect, it } from 'vitest'
import { aHome } from '../../things/kits/aHome'
import type { Params } from '../../things/templates/template'
import type { LightState } from './shared/LightState'
import type { TabName } from './shared/settings'
import templates from './templates'

/** A lamp of this type; `set` returns the params of a change. */
function aLamp(uiid: number, params: Params = {}, fields: Params = {}) {
  // The fields lie beside params, not inside them, so online: false describes the thing itself and
  // not its light.
  const [thing] = aHome(templates, { uiid, params, ...fields }).things
  const lamp = thing!.protocol as any as Params & LightState
  const set = (tab: TabName, change: object) => {
    const own = lamp.getTabs()[tab]!
    // A change of the brightness alone still reaches toParams with the tab's present value, in the
    // second argument; the first holds just what was touched. The tab is fetched anew on each
    // call, so set follows earlier reports.
    const shown = { brightness: own.brightness, value: own.value, ...change }
    return (own.toParams as (change: object, shown: object) => Params)(change, shown)
  }
  return { thing: thing!, lamp, set }
}

// The scale runs from 25 to 255, so 140 gives (140 − 25) / 230 = 50 %. A level of 300 is held at
// 100, and text without a number reads as 11 instead of NaN.
it.each([
  ['140', 50],
  ['300', 100],
  ['25', 0],
  ['no number', 11],
])('a bulb with the level %s shines at %i %%', (channel0, percent) => {
  expect(aLamp(57, { channel0 }).lamp['sliderValue']).toBe(percent)
})
it('converts percent into the bulb’s own unit, and shows when the bulb goes offline', () => {
  const { thing, lamp, set } = aLamp(57, { state: 'on', channel0: '140' })
  expect([0, 50, 100].map((percent) => lamp['_brightness'](percent).channel0)).toEqual(['25', '140', '255'])
  expect(set('white', { brightness: 50 })).toEqual({ channel0: '140' })
  // This report has no channel0, so the level stays at 50 % while the lamp is off. The online flag
  // moves to the thing and must not stay among the params.
  thing.updateParams({ state: 'off', online: false })
  expect([lamp.isOn(), lamp['sliderValue'], thing.online, thing.params['online']]).toEqual([
    false,
    50,
    false,
    undefined,
  ])
})

it('shows a light that reports a colder white than the scale has at the end of the scale', () => {
  const { thing, lamp } = aLamp(1258, { colorTemp: 150 })
  expect([lamp['colorTemp'], lamp['isReported']]).toEqual([100, false])
  thing.updateParams({ colorTemp: 150 })
  expect(lamp['colorTemp']).toBe(150)
})

it('sends a Zigbee light only what has to change', () => {
  const { thing, lamp, set } = aLamp(7009, {
    colorMode: 'rgb',
    ltype: 'normal',
    hue: 120,
    saturation: 0,
    colorTemp: 30,
  })
  expect(lamp['color']).toEqual({ r: 255, g: 255, b: 255 }) // no saturation is white, not full colour
  // The lamp is already in rgb and normal, so the switch and the brightness are enough. The white
  // below leaves rgb and therefore needs the mode and colorTemp too.
  expect(set('color', { brightness: 80 })).toEqual({ switch: 'on', rgbBrightness: 80 })
  expect(set('white', { brightness: 80 })).toEqual({
    colorMode: 'cct',
    ltype: 'normal',
    switch: 'on',
    cctBrightness: 80,
    colorTemp: 30,
  })
  thing.updateParams({ colorMode: 'cct' }) // it hasn't answered yet to the green that the page shows
  // Called without set, because the green must stand in the shown light only and not in the
  // change.
  expect(
    (lamp['getTabs'] as any)().color.toParams({ brightness: 40 }, { brightness: 40, value: { r: 0, g: 255, b: 0 } }),
  ).toMatchObject({ hue: 120, saturation: 100, rgbBrightness: 40 })
  thing.updateParams({ colorMode: 'rgb', ltype: 'partyRGB', brightness: null, startup: 'diy' })
  // The mode is rgb already, but ltype has left normal, so the whole colour goes out with the
  // stored hue and saturation. A brightness of 0 is raised to 1.
  expect(set('color', { brightness: 0 })).toEqual({
    colorMode: 'rgb',
    ltype: 'normal',
    switch: 'on',
    hue: 120,
    saturation: 0,
    rgbBrightness: 1,
  })
  expect([lamp['brightness'], lamp['startup'], lamp['powerOnOffParams']]).toEqual([50, 'diy', { startup: 'diy' }])
  expect([lamp['brightnessFn']('onlyCCT', 150).brightness, lamp.shownKind]).toEqual([100, undefined])
})
it('after a power cut a lamp has its full brightness, unless the user has chosen a light', () => {
  const { lamp } = aLamp(7009, { startup: 'on' })
  const { startupDiy } = lamp['getStartUpDefaultParams']()
  expect(startupDiy).toEqual({ switch: 'on', ltype: 'normal', normal: { br: 100, ct: 50 } })
  expect(lamp['getStartUpDefaultParams']({ startup: 'diy' })).toEqual({ startup: 'diy' })
  const setting = { switch: 'on', ltype: 'normal', colorMode: 'rgb', normal: { br: 40, hue: 120 } }
  const read = (kind: string) => lamp['getSceneParams'](setting, kind)
  // A hue without any saturation reads as full green, whereas a saturation of 0 gives white.
  expect(['bright', 'temperature', 'color', 'scene', 'switch'].map(read)).toEqual([40, false, '#00ff00', false, 'on'])
})

it('keeps the state object of every lamp when the home is loaded again', () => {
  for (const { uiid, default: template } of templates) {
    const { thing, lamp } = aLamp(uiid)
    // A second call of creator for the same thing must return the object that already exists. The
    // uiid stands in both arrays so that a failure names the lamp type.
    expect([uiid, Object.is(template.protocolTemplate.creator({}, thing), lamp)]).toEqual([uiid, true])
  }
})

it('shows one brightness and one warmth for a lamp with a cold and a warm half', () => {
  const { thing, lamp, set } = aLamp(52, { state: 'on', channel0: 25, channel1: 255 })
  expect(lamp.getTabs().white).toMatchObject({ brightness: 100, value: 0 })
  for (const [brightness, value] of [
    [60, 50],
    [80, 20],
    [40, 100],
  ]) {
    // Each pair goes out as two channel levels and is read back, so rounding on the way must not
    // shift either number.
    thing.updateParams(set('white', { brightness, value }))
    expect(lamp.getTabs().white).toMatchObject({ brightness, value })
  }
})
it('sends the white of a ceiling light together with each level', () => {
  const { thing, set } = aLamp(45, { state: 'on', channel0: '100', channel1: '0', type: 'cold' })
  const { getValueParams } = thing.template.protocolTemplate
  expect(getValueParams!('channel0', 100, 'middle')).toEqual({ channel0: '100', channel1: '100', type: 'middle' })
  expect(getValueParams!('channel0', 100, 'green')).toEqual({})
  expect(set('white', { brightness: 200 })).toEqual({ channel0: '200', channel1: '0', type: 'cold' })
})

it('sends advertisements to a network lamp that can’t be reached otherwise, and remembers its last light', () => {
  const { thing, lamp, set } = aLamp(103, { addr: '0A0B0C0D', white: { br: 60, ct: 30 } }, { online: false })
  const frame = set('white', { brightness: 80 })
  expect(frame).toMatchObject({ companyId: 0xffff, isProtocol: true })
  thing.updateParams(frame)
  expect([lamp['white'], thing.params]).toEqual([{ br: 80, ct: 30 }, expect.not.objectContaining({ isProtocol: true })])
  const near = aLamp(103, { ltype: 'read', white: { br: 60, ct: 30 }, read: { br: 50, ct: 0 } })
  expect(near.lamp.getTabs().white).toMatchObject({ brightness: 50, value: 0 }) // the scene's, until the first touch
  // ct is the 0 of the scene on show, not the 30 stored under white, so touching the brightness
  // leaves the visible warmth alone.
  expect(near.set('white', { brightness: 80 })).toEqual({ ltype: 'white', white: { br: 80, ct: 0 } })
})
