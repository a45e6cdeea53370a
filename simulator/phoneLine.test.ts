import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { WebSocket } from 'ws'
import { onNativeEvent } from '../src/native/events'
import { YkInfraredReactModule } from '../src/native/infrared'
import { answerOf } from '../src/native/registry'
import { callSimulator, listenToSimulator } from '../src/native/standIns/simulator'
import { panelCommands } from './panel/commands'
import { serve } from './serve'

/** The phone's connection to the simulator. Unlike in Node, a browser's failed connection throws no error. */
class Line extends WebSocket {
  /**
   * In Node, an "error" event without a listener is thrown, which would break the test run while
   * the phone tries to reconnect.
   */
  constructor(url: string) {
    super(url)
    this.on('error', () => undefined)
  }
}

let simulator: Awaited<ReturnType<typeof serve>>
beforeAll(async () => {
  // Port 0 lets the system pick a free port, so the address is known only once the simulator runs.
  simulator = await serve({ port: 0, built: '.' })
  vi.stubGlobal('location', new URL(simulator.url))
  vi.stubGlobal('WebSocket', Line)
  // Comes after both stubs, so that the line opens with this address and this class.
  listenToSimulator()
})
afterAll(() => {
  vi.stubGlobal('WebSocket', class {}) // ends the attempts to reconnect
  return simulator.close()
})

/** Calls the support desk's module, which can be made silent. */
const askDesk = () => callSimulator('/sim/native/ZenDeskModel/getRequests', { args: ['somebody'] })

test('calls before the connection opens are answered, and a silent module doesn’t block the others', async () => {
  // Sent right after the setup, without waiting for the line to open.
  const first = answerOf((callback) => YkInfraredReactModule.login('a', 'b', callback))
  expect(await first).toMatchObject({ isInitSuccess: true })
  panelCommands['deskFault']!(simulator.world, { fault: 'silent' })
  const hasEnded = vi.fn()
  // The same function takes success and failure, so the check below shows that the call is still
  // pending.
  askDesk().then(hasEnded, hasEnded)
  await expect(callSimulator('/sim/native/Air/sing', {})).rejects.toThrow("Air.sing isn't simulated")
  expect(hasEnded).not.toHaveBeenCalled()
})

test('when the simulator restarts, running calls fail and the phone reconnects', async () => {
  // A silent desk keeps the call open until the simulator closes.
  panelCommands['deskFault']!(simulator.world, { fault: 'silent' })
  const lost = askDesk()
  // The new simulator must get the same port, as the stubbed location still names the old address.
  const port = Number(new URL(simulator.url).port)
  // The expectation is attached while the simulator closes, so the failure of the call doesn't go
  // unhandled.
  await Promise.all([simulator.close(), expect(lost).rejects.toThrow('The line to the simulator has broken')])
  simulator = await serve({ port, built: '.' })
  // Until the line is back, a failed call gives a text, which isn't an empty list, so the call is
  // tried again for up to ten seconds.
  await expect.poll(() => askDesk().catch(String), { timeout: 10_000 }).toEqual([])
  // The listener must be there before the event is sent, or the news would be missed.
  const heard = new Promise((done) => onNativeEvent('onNetworkChange', done))
  simulator.world.tell('native', { event: 'onNetworkChange', payload: 'news' })
  expect(await heard).toBe('news')
})

test('a page from another address can’t connect', async () => {
  const line = new WebSocket(`${simulator.url}/sim/native/line`, { origin: 'https://elsewhere.example' })
  // If the connection opened, the promise would be fulfilled and the test would fail.
  await expect(new Promise((done, fail) => line.on('open', done).on('error', fail))).rejects.toThrow()
})
