import type { PanelState } from './commands'
import { make, type Run, type Section } from './section'

const phone = document.querySelector<HTMLIFrameElement>('#phone')!
const panel = document.querySelector<HTMLElement>('#panel')!
const sections = Object.values(import.meta.glob<Section>('./sections/*.ts', { eager: true, import: 'default' })).sort(
  (a, b) => a.order - b.order,
)

const run: Run = async (command, fields = {}) => {
  const headers = { 'content-type': 'application/json' }
  const reply = await fetch(`/sim/panel/${command}`, { method: 'POST', headers, body: JSON.stringify(fields) })
  const { result, failure } = await reply.json()
  if (failure) console.error(command, failure.message)
  else draw(result)
}

panel.append(
  make(
    'header',
    {},
    make('h1', {}, 'Orvane'),
    make('p', {}, 'The home behind the phone. What you change here happens to the devices themselves.'),
  ),
)
const bodies = sections.map(({ title }) => {
  const body = make('div')
  panel.append(make('section', {}, make('h2', {}, title), body))
  return body
})

function draw(state: PanelState): void {
  const held = document.activeElement
  sections.forEach((section, index) => {
    const body = bodies[index]!
    if (body.contains(held) && held instanceof HTMLInputElement && held.type === 'search') return // somebody is typing
    const scrolled = body.querySelector('.things')?.scrollTop ?? 0
    body.replaceChildren(...section.draw(state, run, phone))
    body.querySelector('.things')?.scrollTo(0, scrolled)
  })
}

new EventSource('/sim/panel/events').onmessage = ({ data }) => draw(JSON.parse(data))
