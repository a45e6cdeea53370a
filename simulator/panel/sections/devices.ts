import { button, make, row, type Section } from '../section'

let homeId: string | undefined

const isOn = (value: unknown) => value === 'on'
type Channel = { outlet: number; switch: string }

const section: Section = {
  title: 'Devices',
  order: 1,
  draw({ homes, things }, run) {
    const withThings = homes.filter(({ id }) => things.some(({ home }) => home === id))
    homeId = withThings.some(({ id }) => id === homeId) ? homeId : withThings[0]?.id
    const choice = make(
      'select',
      { label: 'Home' },
      ...withThings.map(({ id, name }) => make('option', { value: id, selected: id === homeId }, name)),
    )
    choice.onchange = () => {
      homeId = choice.value
      void run('state')
    }
    const rows = things
      .filter(({ home }) => home === homeId)
      .map(({ id, name, online, params }) => {
        const channels = params['switches'] as Channel[] | undefined
        const report = (next: object) => run('report', { id, params: next })
        const switches = channels
          ? channels.slice(0, 4).map(({ outlet, switch: state }) =>
              make('input', {
                type: 'checkbox',
                className: 'switch',
                label: `${name}, channel ${outlet + 1}`,
                checked: isOn(state),
                disabled: !online,
                onchange: () => report({ switches: [{ outlet, switch: isOn(state) ? 'off' : 'on' }] }),
              }),
            )
          : 'switch' in params
            ? [
                make('input', {
                  type: 'checkbox',
                  className: 'switch',
                  label: name,
                  checked: isOn(params['switch']),
                  disabled: !online,
                  onchange: () => report({ switch: isOn(params['switch']) ? 'off' : 'on' }),
                }),
              ]
            : []
        const line = row(
          name,
          ...switches,
          button(online ? 'Online' : 'Offline', () => run('online', { id, online: !online }), online),
        )
        if (!online) line.classList.add('offline')
        return line
      })
    return [choice, make('div', { className: 'things' }, ...rows)]
  },
}

export default section
