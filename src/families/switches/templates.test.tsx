/*
 * Goes through the list of switch types and checks that each uiid is unique and that each device
 * type can be used from end to end. For every type it loads a home with one thing that has
 * reported nothing, then renders its card, row and page, and runs its timer and scene
 * descriptions. A new type in the list is covered without a test of its own.
 */
import { render, screen } from '@testing-library/react'
import { expect, it, test } from 'vitest'
import { openPage } from '../../things/detail/openPage'
import { aHome } from './aHome'
import switches from './module'
import templates from './templates'

test('no type stands here twice', () => {
  const uiids = templates.map(({ uiid }) => uiid)
  expect(new Set(uiids).size).toBe(uiids.length)
})

/** Channels that are shown as things of their own are no devices; the device they belong to has the rest. */
const devices = templates.filter(({ uiid }) => uiid < 1_000_000)

// Each row becomes a pair; the uiid fills %i in the title.
it.each(devices.map((row) => [row.uiid, row.default] as const))(
  '%i has all that a device needs',
  async (uiid, template) => {
    const { detailTemplate, device, name, listItemTemplate } = template
    expect([name.length, device.size, device.wave.length].every((count) => count > 0)).toBe(true)

    // fresh from the factory, it has told nothing yet
    const thing = aHome({ uiid }).things[0]!
    const { protocol } = thing
    // Without reported params all channels must read as off: a type with 3 gives [false, false,
    // false].
    expect([protocol['isOn'](), protocol['indexOnSwitches'](device.size)]).toEqual([
      false,
      Array(device.size).fill(false),
    ])

    const navigation = {} as any
    const items = [
      listItemTemplate.listItemComponent(thing, navigation),
      listItemTemplate.standaloneRowListItemComponent(thing, navigation),
    ]
    // Each item is unmounted before the next, as getByText throws when the name is found twice.
    for (const item of items) {
      const { unmount } = render(<>{item}</>)
      expect(screen.getByText('Switch 0')).toBeTruthy()
      unmount()
    }

    // Screens are loaded on demand, so the entry is called and awaited. A type naming a screen
    // that the module lacks fails here.
    const Page = (await switches.screens![detailTemplate.name as 'SingleChannel_DetailScreen']!()).default
    openPage(Page, thing)
    expect(screen.getByRole('heading', { name: 'Switch 0' })).toBeTruthy()

    const { timerTemplate, sceneTemplate } = template
    if (timerTemplate) {
      const operation = timerTemplate.operation!(undefined, thing)
      expect(timerTemplate.listItemDescription!(operation.toTimerDo(operation), thing)).toEqual(expect.any(String))
    }
    // Spreading undefined adds nothing, so types without scenes pass with no round of the loop.
    for (const [key, Operation] of Object.entries({
      ...sceneTemplate?.conditionOperations,
      ...sceneTemplate?.taskOperations,
    }))
      expect(new Operation({ key, device: thing }).getDesc()).toEqual(expect.any(String))
  },
)
