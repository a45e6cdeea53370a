import type { PanelState } from '../../panel/commands'
import { actions, button, make, row, type Run, type Section, select } from '../../panel/section'
import type { Heard } from '../peers/receiver'

/** The ways to reach a device. */
const transports = { wifi: 'Cloud', mdns: 'Local network', ble: 'Bluetooth', matter: 'Matter' }
/** How the chosen device answers; see `SimThing.fault`. */
const faults = {
  '': 'As it should',
  refuse: 'Refuse',
  silent: 'Don’t answer',
  garbage: 'Answer garbage',
  short: 'Too short a history',
  noTime: 'No clock yet',
  other: 'Is another kind',
}
const longDelay = 3000
/** Ids of the devices that answer late. */
const delayed = new Set<string>()
let chosenDeviceId: string | undefined

/** Draws buttons that open or close each way to the device, and choose how it answers. */
function drawDevice({ id, closed, fault = '' }: PanelState['things'][number], run: Run): HTMLElement[] {
  const isSlow = delayed.has(id)
  const toggleDelay = () => {
    if (!delayed.delete(id)) delayed.add(id)
    return run('delay', { id, delay: isSlow ? 0 : longDelay })
  }
  const isOpen = (transport: string) => !closed.includes(transport)
  return [
    row('Ways to it'),
    actions(
      ...Object.entries(transports).map(([transport, name]) =>
        button(name, () => run('transport', { id, transport, open: !isOpen(transport) }), isOpen(transport)),
      ),
    ),
    row('Its answers'),
    actions(
      ...Object.entries(faults).map(([value, name]) =>
        button(name, () => run('fault', { id, fault: value }), fault === value),
      ),
      button('After 3 s', toggleDelay, isSlow),
    ),
  ]
}

/** The part of the panel that lists the received advertisements. */
const heard = make('div')
/** Lists the commands that devices without a link have heard from the phone. */
async function showHeard(): Promise<void> {
  const reply = await fetch('/sim/native/Receiver/getHeard', { method: 'POST', body: '{}' })
  const { result } = (await reply.json()) as { result: Heard[] }
  const lines = result
    .slice(0, 5)
    .map(({ kind, address, command, params }) =>
      row(`${kind} ${address}`, make('span', { className: 'code' }, `${command}: ${params.join(' ')}`)),
    )
  heard.replaceChildren(...(lines.length ? lines : [row('Nothing yet')]))
}

/** Chooses over which connections a device can be reached, and how it fails. */
const section: Section = {
  title: 'Ways to a device',
  order: 4,
  draw({ things }, run) {
    const thing = things.find(({ id }) => id === chosenDeviceId) ?? things[0]
    const choice = select('Device', things, thing?.id, (id) => {
      chosenDeviceId = id
      return run('state')
    })
    void showHeard()
    return [choice, ...(thing ? drawDevice(thing, run) : []), row('Heard advertisements'), heard]
  },
}

export default section
