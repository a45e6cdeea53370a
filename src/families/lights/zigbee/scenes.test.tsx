/*
 * Tests the pages that edit and choose scenes against a made-up home with a 7009 lamp.
 * `openScreen` renders a page with a fake navigation, which catches the header that the page sets,
 * and `save` presses the button in it. `openSceneEditor` adds a lamp and replaces the cloud's
 * calls. The tests then compare what the lamp was sent, which tags were saved and what a callback
 * received.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import type { ComponentType } from 'react'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, expect, it, vi } from 'vitest'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { aHome } from '../../../things/kits/aHome'
import templates from '../templates'
import { getFirstScene } from './ZigbeePEditSceneScreen'
import ZigbeePEditSceneScreen from './ZigbeePEditSceneScreen'
import ZigbeePLightChooseSceneScreen from './ZigbeePLightChooseSceneScreen'

afterEach(async () => {
  await new Promise((done) => setTimeout(done)) // what has been saved is still on its way to the home
  // The spies go only after that wait. Restored earlier, a late `saveTags` would reach the real
  // `ThingHttp`.
  vi.restoreAllMocks()
  cleanup()
})

/**
 * `note` is a field that the editor doesn't offer here; it shows whether an edit keeps what it
 * doesn't know.
 */
const party = { br: 60, tf: 1, sp: 60, colorList: [{ hue: 120, saturation: 100 }], note: 'kept' }

/** Opens a page. `save` presses the button in its header. */
function openScreen(Screen: ComponentType<any>, params: object) {
  const navigation = {
    setOptions: vi.fn(),
    push: vi.fn(),
    goBack: vi.fn(),
    // A plain property, so that a test can replace it once the page is open.
    isFocused: () => true,
    addListener: () => () => {},
  } as any
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <Screen navigation={navigation} route={{ key: '', name: '', params }} />
    </SafeAreaInsetsContext>,
  )
  const save = async () => {
    // A page may set its header again after each change, and only the last one surely saves the
    // present choice.
    const header = navigation.setOptions.mock.calls.at(-1)[0]
    // The header is rendered into a container of its own, so the search for a button can't hit one
    // of the page.
    const { container } = render(<>{header.headerRight?.() ?? header.header?.({})}</>)
    await act(async () => void fireEvent.click(container.querySelector('[role=button]')!))
  }
  return { navigation, save }
}
/** Opens the editor of the scene `partyRGB` of a lamp that is off, and stays so. */
function openSceneEditor(params: object, tags = {}) {
  // The cloud's answer and the home's lamp hold the same scene and tags, so reading them anew
  // changes nothing.
  const item = { tags, params: { partyRGB: party } }
  vi.spyOn(ThingHttp, 'getSingleThing').mockResolvedValue({ thingList: [{ itemData: item }] } as any)
  const saveTags = vi.spyOn(ThingHttp, 'saveTags').mockResolvedValue({ error: 0 })
  const { things, sent } = aHome(templates, { uiid: 7009, params: { switch: 'off', partyRGB: party }, tags })
  // `params` comes last, so a test can open another scene by passing its own `ltype`.
  return { ...openScreen(ZigbeePEditSceneScreen, { thing: things[0]!, ltype: 'partyRGB', ...params }), sent, saveTags }
}

it('hands back a scene for a timer, and sends nothing', async () => {
  const onPressSave = vi.fn()
  const { sent, navigation, save } = openSceneEditor({ controlDevice: false, onPressSave })
  const jump = { name: 'Effect, Jump' }
  fireEvent.click(screen.getByRole('radio', jump))
  await save()
  // Jump turns `tf` from 1 into 3, while `br` stays 60 and `note` survives.
  expect(onPressSave.mock.lastCall).toMatchObject([{ ltype: 'partyRGB', partyRGB: { note: 'kept', br: 60, tf: 3 } }])
  expect([sent, navigation.goBack.mock.calls.length]).toEqual([[], 1])
})

it('chooses a scene for a timer when its edit is saved', async () => {
  const thing = aHome(templates, { uiid: 7009 }).things[0]!
  const onPressSave = vi.fn()
  const { navigation, save } = openScreen(ZigbeePLightChooseSceneScreen, {
    thing,
    selectItem: { key: 'bright' },
    onPressSave,
  })
  fireEvent.click(screen.getByRole('button', { name: 'Party, Edit' }))
  // The second argument of `push` holds the editor's params. The test plays the editor and calls
  // `onPressSave` itself.
  const [, editor] = navigation.push.mock.lastCall!
  act(() => editor.onPressSave({ ltype: 'partyRGB', partyRGB: party }))
  await save()
  expect(onPressSave).toHaveBeenCalledWith({ type: 'partyRGB', ltype: 'partyRGB', partyRGB: party })
})

it('closes no other page when the lamp answers after the user has left', async () => {
  const { sent, navigation, save, saveTags } = openSceneEditor({ ltype: 'softRGB' })
  fireEvent.click(screen.getByRole('radio', { name: 'Effect, Breathe' }))
  // From here the user is on another page, which a `goBack` would close.
  navigation.isFocused = () => false
  await save()
  // Without this wait, a count of 0 might only mean that saving hadn't come this far.
  await vi.waitFor(() => expect(saveTags).toHaveBeenCalled())
  expect([sent.length, navigation.goBack.mock.calls.length]).toEqual([1, 0])
})

it('a scene that gets a transition also gets the user’s colours, and both are saved', async () => {
  const own = [0, 60, 240].map((hue) => ({ hue, saturation: 100 }))
  const { sent, save, saveTags } = openSceneEditor({}, { partyRGB: own })
  fireEvent.click(screen.getByRole('radio', { name: 'Effect, Jump' }))
  await save()
  await vi.waitFor(() => expect(saveTags).toHaveBeenCalled()) // the lamp first, then the tag that describes it
  // The scene's single colour, hue 120, takes the first place, and the user's list fills the
  // others: 0, 60, 240 becomes 120, 60, 240.
  const colorList = [{ hue: 120, saturation: 100 }, ...own.slice(1)]
  expect(sent).toEqual([{ ltype: 'partyRGB', partyRGB: { ...party, tf: 3, colorList } }])
  expect(saveTags.mock.lastCall![1]!.tags).toEqual({ partyRGB: colorList })
})

it('offers the colours that the user has stored for a scene, and doesn’t change them', async () => {
  const kept = { hue: 240, saturation: 100, isKept: true }
  const tags = { partyRGB: [{ hue: 0, saturation: 100 }, { hue: 60, saturation: 100 }, kept] }
  const { sent, save, saveTags } = openSceneEditor({}, tags)
  fireEvent.click(screen.getByRole('radio', { name: 'Effect, Jump' }))
  fireEvent.click(screen.getByRole('radio', { name: 'Blue at 100%' }))
  await save()
  await vi.waitFor(() => expect(saveTags).toHaveBeenCalled()) // the lamp first, then the tag that describes it
  // The list begins as 120, 60, by the rule of the test above. Blue then replaces the first
  // colour, which gives 240, 60. The kept colour is only offered, so the lamp doesn't get it as a
  // third.
  const colorList = [
    { hue: 240, saturation: 100 },
    { hue: 60, saturation: 100 },
  ]
  expect(sent[0]!['partyRGB'].colorList).toEqual(colorList)
  expect(saveTags.mock.lastCall![1]!.tags).toEqual({ partyRGB: [...colorList, kept] })
})

// The scene's entry in `startupDiy` wins. Next comes the scene that `defaultData` names by its own
// `ltype`, even if the page was opened for another, then `defaultData` itself if it has a
// `colorList`. Otherwise, also with an empty `startupDiy`, `sceneData` is used.
it.each([
  [{ startupDiy: {} }, 'param'],
  [{ startupDiy: { partyRGB: { from: 'startup' } } }, 'startup'],
  [{ ltype: 'softRGB', softRGB: { from: 'saved' } }, 'saved'],
  [{ colorList: [], from: 'itself' }, 'itself'],
  [{}, 'param'],
])('begins with the scene that was chosen before: %o', (defaultData, from) => {
  expect(getFirstScene({ ltype: 'partyRGB', sceneData: { from: 'param' }, defaultData })).toMatchObject({ from })
})
