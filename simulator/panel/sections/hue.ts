import { actions, button, make, row, type Section, toggle } from '../section'

interface Bridge {
  id: string
  ip: string
  isSilent: boolean
  hasForgotten?: boolean
  lamps: { id: string; name: string; isOn: boolean }[]
}
const box = make('div')

async function call(operation: string, ...args: unknown[]): Promise<Bridge[]> {
  const reply = await fetch(`/sim/native/HueBridge/${operation}`, { method: 'POST', body: JSON.stringify({ args }) })
  return ((await reply.json()) as { result: Bridge[] }).result
}
async function show(): Promise<void> {
  const bridges = await call('getBridges')
  const act =
    (operation: string, ...args: unknown[]) =>
    async () => {
      await call(operation, ...args)
      await show()
    }
  const drawn = bridges.flatMap(({ id, ip, isSilent, hasForgotten, lamps }) => [
    row(`Bridge at ${ip}`),
    ...lamps.map((lamp) => row(lamp.name, toggle(lamp.name, lamp.isOn, act('turn', lamp.id)))),
    actions(
      button('Another address', act('move', id)),
      button('Doesn’t answer', act('silence', id, !isSilent), isSilent),
      button('Has forgotten the user', act('forgetUser', id, !hasForgotten), Boolean(hasForgotten)),
    ),
  ])
  box.replaceChildren(...(drawn.length ? drawn : [row('There is none')]))
}

/** The Hue bridges of all homes, with their lamps. */
const section: Section = {
  title: 'Hue bridges',
  order: 4.5,
  draw() {
    void show()
    return [box]
  },
}
export default section
