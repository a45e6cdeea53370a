import type { PanelState } from '../commands'
import type { LampLooks } from '../lamps/lights'
import { actions, make, type Run, type Section, select } from '../section'
import { findShownHome } from './devices'

const files = import.meta.glob<LampLooks>('../lamps/*.ts', { eager: true, import: 'default' })
/** Functions that tell how a lamp shines from its params, by the `uiid` of its type. */
const looks: LampLooks = Object.assign({}, ...Object.values(files))

function drawLamp({ name, uiid, params, isSilent, ...thing }: PanelState['things'][number]): HTMLElement {
  const { isOn, strength, color } = looks[uiid]!(params)
  const online = thing.online || isSilent
  const colors = Array.isArray(color) ? color : [color, color]
  const light = make('span', { className: 'light' })
  if (isOn && online) {
    const glow = 0.2 + 0.8 * Math.min(1, strength)
    light.style.background = `linear-gradient(90deg, ${colors.join(', ')})`
    light.style.opacity = String(glow)
    light.style.boxShadow = `0 0 ${Math.round(22 * glow)}px ${colors[0]}`
  }
  const percent = isOn ? `${Math.round(100 * strength)} %` : 'off'
  return make('div', { className: 'lamp', title: name }, light, make('b', {}, name), online ? percent : 'offline')
}

let chosenLampId: string | undefined
/** Draws a field for params, written as JSON, which a lamp then reports as after a press on a wall switch. */
function drawReportForm(lamps: PanelState['things'], run: Run): HTMLElement {
  const id = lamps.some((lamp) => lamp.id === chosenLampId) ? chosenLampId! : lamps[0]!.id
  const field = make('input', { label: 'Params', placeholder: '{ "bright": 40 }', spellcheck: false })
  const sendReport = ({ currentTarget }: Event) => {
    const { value } = (currentTarget as HTMLElement).parentElement!.querySelector('input')!
    return run('report', { id, params: JSON.parse(value) })
  }
  return actions(
    select('Lamp', lamps, id, (next) => {
      chosenLampId = next
      return run('state')
    }),
    field,
    make('button', { onclick: sendReport }, 'Set'),
  )
}

/** The true state of each lamp, beside what the app shows. */
const section: Section = {
  title: 'Lamps',
  order: 1.5,
  draw(state, run) {
    const shown = findShownHome(state)?.id
    const lamps = state.things.filter(({ home, uiid }) => home === shown && uiid in looks)
    if (!lamps.length) return ['This home has none.']
    return [make('div', { className: 'lamps' }, ...lamps.map(drawLamp)), drawReportForm(lamps, run)]
  },
}

export default section
