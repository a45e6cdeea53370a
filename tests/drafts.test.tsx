/*
 * Presses the switches and checkboxes on the pages behind the device settings twice, presses back,
 * and expects that the question about unsaved changes wasn't asked. findPages renders the setting
 * rows with a fake navigation to learn which page names, devices and params they lead to; the test
 * then opens those pages one by one. A control that raises the question is noted by page name and
 * label, so one run shows all of them.
 */
import { act, cleanup, configure, fireEvent, render, screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { registerModules } from '../src/core/registry'
import { modules } from '../src/start/modules'
import { openPage } from '../src/things/detail/openPage'
import { aHome } from '../src/things/kits/aHome'
import type { Thing } from '../src/things/model/Thing'
import { isOffered, loadSettingItems } from '../src/things/settings/SettingGroup'
import type { Params } from '../src/things/templates/template'
import { LeaveEditConfirm } from '../src/ui/dialogs/LeaveEditConfirm'
import { pressBackKey } from '../src/ui/overlays/backKey'
import { getPage } from './oddRecords/getPage'
import { readKinds } from './simulatedTypes'
import { rows } from './typeRows'

// Pages that wait for "Save" ask before they lose changes. There are none after two presses on the same switch.

configure({ defaultHidden: true })
registerModules(modules)
const items = await loadSettingItems()

/** Finds the pages behind the settings of these devices, each with the first device that has it. */
async function findPages(things: readonly Thing[]) {
  const pages = new Map<string, [thing: Thing, params: Params]>()
  const pressed = new Set<string>()
  for (const thing of things)
    for (const [index, item] of items.entries()) {
      const row = `${index} ${thing.template.device.size > 1}` // several channels often have a page of their own
      // The row is marked only once a device offers it, so a device without this setting doesn't
      // use up the turn of a later one that has it.
      if (pressed.has(row) || !isOffered(item, thing)) continue
      pressed.add(row)
      // The first device to reach a page name keeps it; later pushes of the same name are ignored.
      const push = (name: string, params: Params) => void (pages.has(name) || pages.set(name, [thing, params]))
      const navigation = { push, navigate: push, isFocused: () => true, getState: () => ({ index: 1 }) } as any
      render(<item.Row name="Row" thing={thing} navigation={navigation} />)
      await act(async () => screen.queryAllByRole('button').forEach((button) => void fireEvent.click(button)))
      cleanup()
    }
  return pages
}

it('a switch that was pressed twice leaves nothing to save, also if the device never reported it', async () => {
  const kinds = readKinds()
  const types = rows.filter(({ uiid }) => uiid < 1_000_000)
  const { things } = aHome(
    rows,
    ...types.map(({ uiid }) => ({ uiid, params: kinds.get(uiid)?.params ?? {}, tags: {} })),
  )
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('no network')))
  const question = vi.spyOn(LeaveEditConfirm, 'show').mockReturnValue(undefined)
  const wrong: string[] = []
  for (const [name, [thing, params]] of await findPages(things)) {
    const Page = await getPage(name)
    await act(async () => void openPage(Page!, thing, params))
    for (const role of ['switch', 'checkbox'])
      for (const [place, control] of screen.queryAllByRole(role).entries()) {
        await act(async () => void fireEvent.click(control))
        // The first press may have replaced the element, so the control is looked up again by its
        // position in the list.
        await act(async () => void fireEvent.click(screen.queryAllByRole(role)[place] ?? control))
        act(() => void pressBackKey())
        if (question.mock.calls.length) wrong.push(`${name}: ${control.getAttribute('aria-label')}`)
        // Without this, one question would also be counted against the controls that come after
        // it.
        question.mockClear()
      }
    cleanup()
  }
  expect(wrong).toEqual([])
})
