import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, expect, it, vi } from 'vitest'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { aHome } from '../../../things/kits/aHome'
import templates from '../templates'
import { getFirstScene } from './ZigbeePEditSceneScreen'
import ZigbeePEditSceneScreen from './ZigbeePEditSceneScreen'

afterEach(cleanup)

const party = { br: 60, tf: 1, sp: 60, colorList: [{ hue: 120, saturation: 100 }], note: 'kept' }

function open(params: object, tags = {}) {
  const { things, sent } = aHome(templates, { uiid: 7009, params: { switch: 'on', partyRGB: party }, tags })
  const navigation = { setOptions: vi.fn(), goBack: vi.fn(), isFocused: () => true, addListener: () => () => {} } as any
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <ZigbeePEditSceneScreen
        navigation={navigation}
        route={{ key: '', name: '', params: { thing: things[0]!, ltype: 'partyRGB', ...params } } as any}
      />
    </SafeAreaInsetsContext>,
  )
  const save = async () => {
    const header = navigation.setOptions.mock.calls.at(-1)[0]
    const { container } = render(<>{header.headerRight?.() ?? header.header?.({})}</>)
    await act(async () => void fireEvent.click(container.querySelector('[role=button]')!))
  }
  return { thing: things[0]!, sent, navigation, save }
}

it('hands a scene for later back and sends nothing', async () => {
  const onPressSave = vi.fn()
  const { sent, navigation, save } = open({ controlDevice: false, onPressSave })
  await save()
  expect(onPressSave.mock.lastCall).toEqual([{ ltype: 'partyRGB', partyRGB: party }])
  expect([sent, navigation.goBack.mock.calls.length]).toEqual([[], 1])
})

it('closes no other page when the lamp answers after people have left', async () => {
  const { sent, navigation, save } = open({})
  navigation.isFocused = () => false
  await save()
  expect([sent.length, navigation.goBack.mock.calls.length]).toEqual([1, 0])
})

it('gives a moving scene the colours of its people, and keeps them when it is saved', async () => {
  const own = [0, 60, 240].map((hue) => ({ hue, saturation: 100 }))
  vi.spyOn(ThingHttp, 'getSingleThing').mockResolvedValue({ thingList: [{ itemData: {} }] } as any)
  const saveTags = vi.spyOn(ThingHttp, 'saveBatchTags').mockResolvedValue({ error: 0 } as any)
  const { sent, save } = open({}, { partyRGB: own })
  fireEvent.click(screen.getByRole('radio', { name: 'Movement, Jump' }))
  await save()
  const colorList = [{ hue: 120, saturation: 100 }, ...own.slice(1)]
  expect(sent).toEqual([{ ltype: 'partyRGB', partyRGB: { ...party, tf: 3, colorList } }])
  expect(saveTags.mock.lastCall![0].devices[0]!.tags).toEqual({ partyRGB: colorList })
})

it('offers the colours that people have set aside for a scene, and leaves them where they are', async () => {
  const kept = { hue: 240, saturation: 100, isKept: true }
  const tags = { partyRGB: [{ hue: 0, saturation: 100 }, { hue: 60, saturation: 100 }, kept] }
  vi.spyOn(ThingHttp, 'getSingleThing').mockResolvedValue({ thingList: [{ itemData: { tags } }] } as any)
  const saveTags = vi.spyOn(ThingHttp, 'saveBatchTags').mockResolvedValue({ error: 0 } as any)
  const { sent, save } = open({}, tags)
  fireEvent.click(screen.getByRole('radio', { name: 'Movement, Jump' }))
  fireEvent.click(screen.getByRole('radio', { name: '#0000ff at 100%' }))
  await save()
  const colorList = [
    { hue: 240, saturation: 100 },
    { hue: 60, saturation: 100 },
  ]
  expect(sent[0]!['partyRGB'].colorList).toEqual(colorList)
  expect(saveTags.mock.lastCall![0].devices[0]!.tags).toEqual({ partyRGB: [...colorList, kept] })
})

it.each([
  [{ startupDiy: {} }, 'param'],
  [{ startupDiy: { partyRGB: { from: 'startup' } } }, 'startup'],
  [{ ltype: 'softRGB', softRGB: { from: 'saved' } }, 'saved'],
  [{ colorList: [], from: 'itself' }, 'itself'],
  [{}, 'param'],
])('begins with the scene that was chosen before: %o', (defaultData, from) => {
  expect(getFirstScene({ ltype: 'partyRGB', sceneData: { from: 'param' }, defaultData })).toMatchObject({ from })
})
