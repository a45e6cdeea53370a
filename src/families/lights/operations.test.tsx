/*
 * Checks what lamps store and send: a stored action, condition or timer is parsed into an
 * operation, changed, and compared with what it writes back. The page tests use `aHome`, which
 * gives the things and `sent`, the list of commands that have gone out, and then press what is on
 * the screen. A change from another phone is played in with `updateParams`, inside `act`, so that
 * the page has rendered again before the next check. Several tests depend on the order of their
 * steps, such as a press while an earlier command is still on its way.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { expect, it, vi } from 'vitest'
import { openPage } from '../../things/detail/openPage'
import { aHome } from '../../things/kits/aHome'
import { getAsked, toggleThing } from '../../things/command/toggleThing'
import type { Thing } from '../../things/model/Thing'
import { waitForParts, loadSceneTypes } from '../../things/templates/later'
import type { Params } from '../../things/templates/template'
import { layers } from '../../ui/overlays/layers'
import { BriskoLightModeOperation } from './bedLamp/BriskoLightModeOperation'
import partnerBulbPage from './partnerBulb/page'
import { createLightOperation } from './shared/lightActions'
import { whiteScenes } from './shared/lightScenes'
import modeLampPage from './shared/ModeLampPage'
import { playScene } from './shared/playScene'
import templates from './templates'
import { colorForms } from './zigbee/forms'
import ZigbeePLightChooseSceneScreen from './zigbee/ZigbeePLightChooseSceneScreen'
import { ZigbeeColorLightOperation } from './zigbee/ZigbeeColorLightOperation'

/** A lamp whose actions for scenes have loaded. */
async function aLamp(uiid: number, params: Params = {}): Promise<Thing> {
  const { things } = aHome(templates, { uiid, params })
  await loadSceneTypes(things)
  return things[0]!
}

it('stores a green light at 80 % and opens it as the same', async () => {
  const device = await aLamp(3258)
  // Hue 120 at full saturation is pure green, so the parsed value holds r 0, g 255, b 0. Writing
  // it back must give 120 and 100 again, without a trace of the conversion.
  const green = { switch: 'on', colorMode: 'rgb', hue: 120, saturation: 100, rgbBrightness: 80 }
  const [operation] = ZigbeeColorLightOperation.createWithObject(green, device) as [ZigbeeColorLightOperation]
  expect(operation.value).toMatchObject({ hue: { value: { r: 0, g: 255, b: 0 } }, brightness: { value: 80 } })
  // A coloured light has no temperature; one in the value could end up in the stored action.
  expect(operation.value).not.toHaveProperty('colorTemp')
  expect(operation.getServerParams()).toEqual(green)
  expect(operation.getDesc()).toBe('On, Color 80%')
})

it('a scene that dims a Zigbee lamp keeps its colour, and doesn’t switch it', async () => {
  // Neither `switch` nor a hue is stored. Both must stay away after the change from 60 to 61, or
  // the scene would turn the lamp on or give it another colour.
  const stored = { colorMode: 'rgb', rgbBrightness: 60 }
  const [operation] = ZigbeeColorLightOperation.createWithObject(stored, await aLamp(7009)) as [
    ZigbeeColorLightOperation,
  ]
  operation.setChosenLight({ brightness: 61 })
  expect(operation.getServerParams()).toEqual({ ...stored, rgbBrightness: 61 })
  expect([operation.getDesc(), operation.getSentence('Lamp', false)]).toEqual(['Color 61%', ''])
  // A change of kind replaces the stored light: `rgbBrightness` must be gone, which `toEqual`
  // proves because it refuses extra keys.
  operation.setChosenLight({ kind: 'white', brightness: 61, temperature: 50 })
  const white = { ltype: 'normal', colorMode: 'cct', cctBrightness: 61, colorTemp: 50 }
  expect(operation.getServerParams()).toEqual(white)
})

it('reads the colour and brightness in a stored condition', async () => {
  const device = await aLamp(7009)
  const read = (expression: string) => ZigbeeColorLightOperation.createWithString(expression, device)[0]!.value
  // Names occur with and without the prefix `update.params.`, and both have to be read.
  const colour = read("update.params.switch=='on'&&update.params.colorMode=='rgb'&&hue=='120'&&rgbBrightness=='80'")
  expect(colour).toMatchObject({ switch: { value: 'on' }, hue: { value: { r: 0, g: 255, b: 0 } } })
  // The brightness comes from `rgbBrightness`, as the mode is `rgb`, and stays the string that the
  // expression holds.
  expect(colour.brightness).toEqual({ value: '80', disable: false })
  // The mode decides which values count: with `cct` the hue and saturation are dropped, although
  // the expression has them, and the brightness is taken from `cctBrightness`.
  const white = read("hue=='120'&&saturation=='50'&&colorMode=='cct'&&cctBrightness=='30'")
  expect([white.hue, white.saturation, white.brightness.value]).toEqual([undefined, undefined, '30'])
})

it('an action that turns the bed lamp off or sets a colour has no mode', async () => {
  const device = await aLamp(42)
  const create = (value?: number) => new BriskoLightModeOperation({ key: 'mode', value, device })
  const party = create(8)
  expect([party.getDesc(), party.getServerParams()]).toEqual(['Party', { light_type: 3, mode: 8 }])
  expect(party._getModeList().filter(({ isSelect }) => isSelect)).toEqual([{ name: 'Party', value: 8, isSelect: true }])
  // Without a stored mode the operation shows mode 1 as its value, but writes nothing.
  expect([create().value, create().getServerParams()]).toEqual([1, {}])
  // Each call begins with a fresh operation in mode 3, so that one change can't influence the
  // result of the next.
  const after = (key: string, value: unknown) => {
    const operation = create(3)
    operation.onChangeOperation(key, value)
    return operation.disable
  }
  // Setting `colorR.disable` to false makes a colour part of the action, which rules out a mode
  // just as “off” and “flip” do.
  expect([after('switch', 'off'), after('switch', 'flip'), after('colorR.disable', false)]).toEqual([true, true, true])
  expect([after('switch', 'on'), after('brightness.disable', false)]).toEqual([false, false])
})

/**
 * This form knows white and the white scenes, but no colours.
 */
const twoColors = createLightOperation({ white: { marks: { ltype: 'white' }, key: 'white' }, scenes: whiteScenes })
it.each([
  { switch: 'off' },
  { switch: 'on' },
  { switch: 'on', ltype: 'white', white: { br: 40, ct: 10 } },
  { switch: 'on', ltype: 'read', read: { br: 50, ct: 0 } },
])('stores an unchanged timer as it was: %o', async (stored) => {
  // The lamp's own white, 90 and 90, differs from the stored 40 and 10, so a value that slipped in
  // from the lamp would show.
  const operation = twoColors.parse(stored, await aLamp(103, { white: { br: 90, ct: 90 } }))
  expect(operation.toTimerDo(operation)).toEqual(stored)
})
it('sets one kind of light in a timer, and none when the light goes off', async () => {
  const { parse } = createLightOperation(colorForms)
  const lamp = await aLamp(7009, { colorMode: 'rgb', hue: 200, saturation: 50, rgbBrightness: 30 })
  const operation = parse({ switch: 'off' }, lamp)
  // Starts from “off”: choosing a kind of light also turns the switch on. The second choice
  // replaces the first, so only the colour is left, with the lamp's brightness 30, hue 200 and
  // saturation 50.
  operation['switchWhite'](operation, true)
  operation['switchColor'](operation, true)
  expect(operation.toTimerDo(operation)).toEqual({
    switch: 'on',
    ltype: 'normal',
    colorMode: 'rgb',
    normal: { br: 30, ct: 50, hue: 200, saturation: 50 },
  })
  // “Off” must drop `ltype`, `colorMode` and the values, not just change the switch.
  operation.turnOff(operation)
  expect(operation.toTimerDo(operation)).toEqual({ switch: 'off' })
})

it('a timer’s editor can choose a scene; with “Off” the timer has none', async () => {
  const lamp = await aLamp(7008)
  const { operation: parse, operationComponent, timerScreenDescription: describe } = lamp.template.timerTemplate!
  const operation = parse!({ switch: 'on' }, lamp)
  expect(describe!(operation, lamp)).toBe('On')
  render(<>{operationComponent!(operation, lamp)}</>)
  // Parts of the editor load later; the choices below can be found only once they are there.
  await act(waitForParts)
  fireEvent.click(screen.getByRole('radio', { name: 'Light, Scene' }))
  fireEvent.click(screen.getByRole('radio', { name: 'Reading' }))
  expect(operation.toTimerDo(operation)).toMatchObject({ switch: 'on', ltype: 'read', read: { br: 50 } })
  expect(describe!(operation, lamp)).toBe('On, Reading')
  // `toMatchObject` above left room for more keys; after “Off” the exact comparison shows that the
  // scene has gone from the timer.
  fireEvent.click(screen.getByRole('radio', { name: 'Action, Off' }))
  expect(operation.toTimerDo(operation)).toEqual({ switch: 'off' })
})

it.each([
  [22, 'state', modeLampPage],
  [104, 'switch', partnerBulbPage],
] as const)('lamp %i, going off, comes on again with “White”, but not with a stored “Off”', async (uiid, key, page) => {
  const { things, sent } = aHome(templates, { uiid, params: { [key]: 'on' } })
  const [bulb] = things
  openPage(page, bulb)
  // Not awaited on purpose: “White” has to be pressed while “off” is still on its way.
  void toggleThing(bulb!)
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'White' })))
  expect(sent).toMatchObject([{ [key]: 'off' }, { [key]: 'on' }])
  // A stored “Off” isn't a wish to have light, so no asked state may be left behind.
  void playScene(bulb!, { switch: 'off' })
  expect(getAsked(bulb!)).toBeUndefined()
})

it('the open sheet marks a scene that another phone starts', async () => {
  const bulb = await aLamp(22, { state: 'on' })
  openPage(modeLampPage, bulb)
  fireEvent.click(screen.getByRole('button', { name: 'Scenes' }))
  // The sheet is kept in `layers`, not in the page's own tree, so the content of the topmost layer
  // is rendered here by hand.
  render(<>{layers.at(-1)!.getContent()}</>)
  expect(screen.queryByRole('radio', { checked: true })).toBeNull()
  act(() => bulb.updateParams({ zyx_mode: 4 }))
  expect(screen.getByRole('radio', { checked: true }).getAttribute('aria-label')).toBe('Reading')
  // `layers` outlives the test, so the sheet must be closed or a later test would find it.
  layers.at(-1)!.close({ atOnce: true })
})

it('keeps a control under the finger while another phone changes the lamp', async () => {
  const { things, sent } = aHome(templates, { uiid: 42, params: { switch: 'on', light_type: 2, bright: 60 } })
  const [lamp] = things
  openPage(modeLampPage, lamp)
  const slider = screen.getByRole('slider', { name: 'Brightness' })
  // One PageUp adds 10, from 60 to 70. Until the key is released the slider counts as held.
  fireEvent.keyDown(slider, { key: 'PageUp' })
  act(() => lamp!.updateParams({ light_type: 3, switch: 'off' }))
  expect(screen.getByText('70%')).toBeTruthy()
  expect(sent).toEqual([]) // this lamp gets the last value alone
  // Releasing the key sends one command with the kind of light that the user was setting, 2, not
  // the 3 that arrived meanwhile. Only then does the page show the reported “Off”, without a
  // slider.
  await act(async () => void fireEvent.keyUp(slider, { key: 'PageUp' }))
  expect(sent).toEqual([{ light_type: 2, bright: 70 }])
  expect([screen.queryByRole('slider'), screen.queryByText('Off')?.textContent]).toEqual([null, 'Off'])
})

it('hands a chosen scene to the page that asked for it, and starts it from the lamp’s own page', async () => {
  const { things, sent } = aHome(templates, { uiid: 7009, params: { switch: 'on', ltype: 'read' } })
  const [thing] = things
  const onPressSave = vi.fn()
  const navigation: any = { setOptions: vi.fn(), goBack: vi.fn(), isFocused: () => true }
  const open = (params: Params) =>
    render(
      <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
        <ZigbeePLightChooseSceneScreen
          navigation={navigation}
          route={{ key: '', name: '', params: { thing: thing!, ...params } }}
        />
      </SafeAreaInsetsContext>,
    )
  // With `onPressSave` the screen only chooses: the scene goes to the callback and `sent` stays
  // empty.
  const { unmount } = open({ selectItem: { key: 'bright' }, onPressSave })
  fireEvent.click(screen.getByRole('radio', { name: 'Night light' }))
  // The “Save” button exists only in the options given to the navigation, so the latest one is
  // rendered separately.
  render(navigation.setOptions.mock.lastCall[0].headerRight())
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Save' })))
  expect(onPressSave.mock.lastCall).toEqual([{ type: 'nightLight', ltype: 'nightLight', nightLight: { br: 5, ct: 0 } }])
  expect(sent).toEqual([])
  // Removes the first screen; otherwise its radios would be found together with those of the next.
  unmount()
  open({ controlDevice: true })
  expect(screen.getByRole('radio', { checked: true }).getAttribute('aria-label')).toBe('Reading')
  await act(async () => void fireEvent.click(screen.getByRole('radio', { name: 'Bright' })))
  expect(sent).toEqual([{ switch: 'on', ltype: 'bright', bright: { br: 100, ct: 100 } }])

  const countPencils = () => screen.queryAllByRole('button', { name: /Edit$/ }).length
  expect(countPencils()).toBeGreaterThan(0)
  cleanup()
  // A thing with `sharedBy` is borrowed from another account.
  thing!.sharedBy = { apikey: 'owner' } as never
  open({ controlDevice: true })
  expect(countPencils()).toBe(0) // a borrower leaves the lamp's scenes to its owner
  cleanup()
  open({ onPressSave })
  expect(countPencils()).toBeGreaterThan(0) // these are for an action
})
