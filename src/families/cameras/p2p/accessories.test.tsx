/*
 * Checks which controls the camera's tool button and accessory panel show for uiid 87 and 224, and
 * that button presses queue up instead of replacing each other. Both tests use things made by
 * `aHome` from the real templates, so they also depend on the features listed there.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { observable, runInAction } from 'mobx'
import { expect, test, vi } from 'vitest'
import { addTransport } from '../../../connectivity/operator/transport'
import { aHome } from '../../../things/kits/aHome'
import templates from '../templates'
import { IOTCameraAccessoryPanel, PanelEntry } from './accessories'

test('devices connected to a camera can be moved without a picture, even if the camera itself can’t turn', () => {
  const press = vi.fn()
  // Returns the names found and whether any button is marked disabled. It unmounts before
  // returning, as otherwise the next call would also find this call's buttons on the shared
  // `screen`.
  const renderPanel = (uiid: number, canTurn: boolean, hasPicture: boolean) => {
    const device = aHome(templates, { uiid }).things[0]!
    const { unmount } = render(
      <>
        <PanelEntry {...{ device, canTurn, hasPicture }} onPress={press} />
        <IOTCameraAccessoryPanel {...{ device, canTurn }} onPressPTZDirect={press} />
      </>,
    )
    const names = ['Turn the camera', 'Accessories', 'Left', 'A']
    const found = names.filter((name) => screen.queryAllByRole('button', { name }).length)
    const rests = screen.queryAllByRole('button').some((one) => one.getAttribute('aria-disabled') === 'true')
    unmount()
    return [found, rests]
  }
  expect(renderPanel(224, false, false)).toEqual([['Accessories', 'A'], false])
  expect(renderPanel(224, true, false)).toEqual([['Turn the camera', 'Left', 'A'], false])
  // Without accessories the entry needs the picture, so it rests here; with 224 above it stayed
  // usable.
  expect(renderPanel(87, true, false)).toEqual([['Turn the camera', 'Left'], true])
  expect(renderPanel(87, false, true)).toEqual([[], false])
})

test('a press on one button doesn’t replace a press on another that still waits to be sent', async () => {
  const connection = observable({ isOpen: false })
  const sent: unknown[] = []
  addTransport({
    sign: 'wifi',
    condition: () => true,
    isOpen: () => connection.isOpen,
    async send({ params }) {
      sent.push(params['commonButton'])
      return { error: 0 }
    },
  })
  const device = aHome(templates, { uiid: 224 }).things[0]!
  render(<IOTCameraAccessoryPanel device={device} canTurn={false} onPressPTZDirect={vi.fn()} />)
  for (const name of ['A', 'B']) fireEvent.click(screen.getByRole('button', { name }))
  // Both clicks happened while the transport was closed. If the second replaced the first, only
  // 'B' would arrive.
  runInAction(() => (connection.isOpen = true))
  await vi.waitFor(() => expect(sent).toEqual(['A', 'B']))
})
