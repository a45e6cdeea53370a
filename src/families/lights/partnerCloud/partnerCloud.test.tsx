/*
 * Checks the partner lights from the page down to the commands that are sent. `aHome` builds a
 * device from the real templates and collects its commands in `sent`, while `mockPartnerState`
 * decides what the partner's cloud answers when a page opens. A test therefore opens the page,
 * waits a `tick` for that answer, presses something and compares `sent` or the protocol's state.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { ThirdPartyHttp } from '../../../connectivity/partners/ThirdPartyHttp'
import { openPage } from '../../../things/detail/openPage'
import { aHome } from '../../../things/kits/aHome'
import templates from '../templates'
import { SmartThingsPage, YeelightPage } from './pages'

/** Waits until answers that have arrived are shown. */
const tick = () => act(() => new Promise<void>((done) => setTimeout(done)))
/** Lets the partner's cloud report this state of the device. */
const mockPartnerState = (params: object) =>
  vi.spyOn(ThirdPartyHttp, 'getThirdpartyDevicesStatus').mockResolvedValue({
    error: 0,
    data: { devices: [{ deviceid: 'device 0', params }] },
  })

it('the page shows the state in the partner’s cloud, and each press on the switch counts', async () => {
  // The cloud's 30 differs from the device's stored 70, so the text "30%" proves that the answer
  // has replaced the old state.
  const asked = mockPartnerState({ on: true, brightness: 30 })
  const { things, sent } = aHome(templates, {
    uiid: 198,
    params: { on: false, brightness: 70, color: { temperature: 1700 } },
  })
  openPage(YeelightPage, things[0])
  await tick()
  expect(asked).toHaveBeenCalledWith('yeelight', 'device 0')
  expect(screen.getByText('30%')).toBeTruthy()
  const hero = screen.getByRole('switch', { name: 'Device 0' })
  fireEvent.click(hero)
  // Pressed again before the first command is answered. It has to start from the expected "off",
  // or both presses would send `on: false`.
  fireEvent.click(hero)
  await tick()
  expect(sent).toEqual([{ on: false }, { on: true }])
  asked.mockRestore()
})

it('shows the former colour again after a refusal', async () => {
  const asked = mockPartnerState({})
  const { things } = aHome(templates, { uiid: 196, params: { on: true, color: { spectrumRGB: 0xff0000 } } })
  const light = things[0]!.protocol as any
  // The new colour is shown at once and this refusal arrives later, so red has to be restored.
  vi.mocked(OperatorUtils.handle).mockResolvedValue({ error: 500 })
  openPage(YeelightPage, things[0])
  await tick()
  fireEvent.click(screen.getAllByRole('radio')[1]!)
  await tick()
  expect(light.getTabs().color.value).toEqual({ r: 255, g: 0, b: 0 })
  // Type 196 has colour only, although the protocol class can also do white.
  expect(light.getTabs()).not.toHaveProperty('white')
  asked.mockRestore()
})

it('commands a partner’s bulb by its capabilities', async () => {
  // An empty report leaves the stored "on" in place, so the press below must switch off.
  const asked = mockPartnerState({})
  const { things, sent } = aHome(templates, { uiid: 188, params: { switch: { switch: { value: 'on' } } } })
  const bulb = things[0]!.protocol as any
  openPage(SmartThingsPage, things[0])
  await tick()
  fireEvent.click(screen.getByRole('switch', { name: 'Device 0' }))
  await tick()
  expect(sent).toEqual([{ commands: [{ component: 'main', capability: 'switch', command: 'off', arguments: [] }] }])
  expect(bulb.isOn()).toBe(false)
  // White 0 is sent as 2200 K, the warm end of the range, and reads back as 0. The same update
  // carries the brightness as a second command.
  things[0]!.updateParams(bulb.getTabs().white.toParams({ value: 0, brightness: 20 }, {}))
  expect([bulb.shownKind, bulb.getTabs().white]).toMatchObject(['white', { value: 0, brightness: 20 }])
  asked.mockRestore()
})

it('a bulb that only reports its state on request has no switch in lists', () => {
  const { things } = aHome(templates, { uiid: 188, params: { switch: { switch: { value: 'on' } } } })
  const { listItemComponent, standaloneRowListItemComponent } = things[0]!.template.listItemTemplate
  // Both layouts of the list are checked: the name is there, but no switch whose position could be
  // out of date.
  for (const item of [listItemComponent, standaloneRowListItemComponent]) {
    const { unmount } = render(<>{item(things[0]!, {} as never)}</>)
    expect(screen.getByText('Device 0')).toBeTruthy()
    expect(screen.queryByRole('switch')).toBeNull()
    unmount()
  }
})
