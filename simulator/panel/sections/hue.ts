import { actions, button, make, row, type Section, toggle } from '../section'

interface Bridge {
  id: string
  ip: string
  isSilent: boolean
  hasForgotten?: boolean
  lamps: { id: string; name: string; isOn: boolean }[]
}
const box = make('div')

/** Runs a command of the simulated bridges, and returns all bridges. */
async function call(operation: string, ...args: unknown[]): Promise<Bridge[]> {
  const reply = await fetch(`/sim/native/HueBridge/${operation}`, { method: 'POST', body: JSON.stringify({ args }) })
  return ((await reply.json()) as { result: Bridge[] }).result
}
/** Shows the present state of all bridges in this section. */
async function draw(): Promise<void> {
  const bridges = await call('getBridges')
  const withDrawing =
    (operation: string, ...args: unknown[]) =>
    async () => {
      await call(operation, ...args)
      await draw()
    }
  const drawn = bridges.flatMap(({ id, ip, isSilent, hasForgotten, lamps }) => [
    row(`Bridge at ${ip}`),
    ...lamps.map((lamp) => row(lamp.name, toggle(lamp.name, lamp.isOn, withDrawing('turn', lamp.id)))),
    actions(
      button('Change its address', withDrawing('move', id)),
      button('Stop its answers', withDrawing('silence', id, !isSilent), isSilent),
      button('Has forgotten the user', withDrawing('forgetUser', id, !hasForgotten), Boolean(hasForgotten)),
    ),
  ])
  box.replaceChildren(...(drawn.length ? drawn : [row('There is none')]))
}

/** The Hue bridges of all homes, with their lamps. */
const section: Section = {
  title: 'Hue bridges',
  order: 4.5,
  draw() {
    void draw()
    return [box]
  },
}
export default section
