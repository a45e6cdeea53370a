/*
 * Checks how the pairing component behaves when the device's reply comes late. The helper holds
 * back the answer to the first command, so a test can close the page or change the thing's params
 * before it lets the reply through.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, expect, it, vi } from 'vitest'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import switchTypes from '../../families/switches/templates'
import { aHome } from '../../things/kits/aHome'
import { MatterPairing } from './MatterPairing'

afterEach(() => void vi.restoreAllMocks())

/** Shows a device's Matter pairing and turns its pairing mode on; with `answer` the test lets the device reply. */
async function turnPairingModeOn() {
  const { things } = aHome(switchTypes, { uiid: 30000 })
  // Does nothing until the first command is sent; then it becomes the resolver of that command's
  // promise.
  let answer = (_: object) => {}
  // Only the first call stays pending. Later ones, such as the command that ends pairing mode,
  // succeed at once.
  const send = vi
    .spyOn(OperatorUtils, 'handle')
    .mockResolvedValue({ error: 0 })
    .mockImplementationOnce(() => new Promise((done) => void (answer = done as never)))
  const { unmount } = render(<MatterPairing thing={things[0]!} />)
  await act(async () => void fireEvent.click(screen.getByRole('switch')))
  const commands = () => send.mock.calls.map(([, params]) => params['pairingMode'])
  return { thing: things[0]!, unmount, answer: (reply: object) => act(async () => answer(reply)), commands }
}

it('pairing mode ends when the page is closed', async () => {
  const { unmount, answer, commands } = await turnPairingModeOn()
  unmount()
  // No `false` yet: ending waits for the answer to the first command, so the two can't overtake
  // each other.
  expect(commands()).toEqual([true])
  await answer({ error: 0 })
  expect(commands()).toEqual([true, false])
})

it('the pairing code stays when the home is loaded again', async () => {
  const { thing, answer } = await turnPairingModeOn()
  act(() => thing.updateParams({ config: { tmpQrCode: 'MT:1', tmpPairingCode: '3497-011' } }))
  await answer({ error: 0 })
  // Empty params have no `config`, and the codes read before must outlive that.
  act(() => void (thing.params = {}))
  expect(screen.getByText('3497-011')).toBeTruthy()
})
