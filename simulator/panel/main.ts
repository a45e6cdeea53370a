import { demoAccount } from '../world/demoAccount'
import { homeNetworks } from '../world/homeNetworks'
import type { PanelState } from './commands'
import { HomePage } from './home/HomePage'
import { patch } from './patch'
import { Phones } from './phone'
import { make, type Run, type Section } from './section'

const panel = document.querySelector<HTMLElement>('#panel')!
const sections = Object.values(import.meta.glob<Section>('./sections/*.ts', { eager: true, import: 'default' })).sort(
  (a, b) => a.order - b.order,
)
/** Sections up to this order are open at first. */
const maxOpenOrder = 3

/** Sends a command to the simulated world, and draws the panel with its new state. */
const run: Run = async (command, fields = {}) => {
  const headers = { 'content-type': 'application/json' }
  const reply = await fetch(`/sim/panel/${command}`, { method: 'POST', headers, body: JSON.stringify(fields) })
  const { result, failure } = await reply.json()
  if (failure) console.error(command, failure.message)
  else draw(result)
}

const phones = new Phones(run)
phones.home = new HomePage(phones.current, run)
let latestState: PanelState | undefined
/** The contents of the sections. */
const bodies = sections.map((section) => {
  const body = make('div')
  const ontoggle = () => latestState && drawSection(section, body, latestState)
  const open = section.order <= maxOpenOrder
  panel.append(make('details', { open, ontoggle }, make('summary', {}, section.title), body))
  return body
})

/**
 * Draws a section if it is open, as the world may change many times a second. Others are drawn when they open, and empty
 * ones are hidden.
 */
function drawSection(section: Section, body: HTMLElement, state: PanelState): void {
  const { open } = body.parentElement as HTMLDetailsElement
  if (open || !body.firstChild) patch(body, section.draw(state, run, phones))
}
/** Draws the whole panel as the simulated world is now. */
function draw(state: PanelState): void {
  latestState = state
  code.textContent = state.code
  phones.update(state)
  phones.home?.update(state)
  for (const [index, section] of sections.entries()) drawSection(section, bodies[index]!, state)
}

/** Turns a phone when its app asks for it, to show a video in full width. */
window.addEventListener('message', ({ data, source }: MessageEvent<{ orientation?: string } | null>) => {
  const phone = phones.all.find(({ frame }) => frame.contentWindow === source)
  if (data?.orientation) phone?.root.classList.toggle('sideways', data.orientation === 'LANDSCAPE')
})

/** Shows the toasts of programs that have no screen. */
window.addEventListener('message', ({ data, source }: MessageEvent<{ toast?: string } | null>) => {
  const phone = phones.all.find(({ frame }) => frame.contentWindow === source)
  if (data?.toast) (phone ?? phones.all[0])?.showToast(data.toast)
})

/** Opens the section that stands in for the phone's settings when the app wants to show them. */
window.addEventListener('message', ({ data }: MessageEvent<{ section?: string } | null>) => {
  const body = bodies[sections.findIndex(({ title }) => title === data?.section)]
  if (!body) return
  ;(body.parentElement as HTMLDetailsElement).open = true
  body.parentElement!.scrollIntoView({ behavior: 'smooth' })
})

const { email, password } = demoAccount
const [wifi] = homeNetworks
const account = document.querySelector('#account')!
account.append('Sign in as ', make('b', {}, email), ' with the password ', make('b', {}, password), '. ')
account.append(`The Wi-Fi “${wifi.ssid}” has the password `, make('b', {}, wifi.password), '. ')
/** The cloud's code for the app. In the header it is always visible. */
const code = make('b', {})
account.append('Every code that the cloud sends is ', code, '.')

new EventSource('/sim/panel/events').onmessage = ({ data }) => draw(JSON.parse(data))
