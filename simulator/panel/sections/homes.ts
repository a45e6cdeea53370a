import { actions, button, row, type Section, toggle } from '../section'

const faults = { isFull: false, isFixed: false }

const section: Section = {
  title: 'Homes',
  order: 4,
  draw(_, run) {
    const fault = (name: keyof typeof faults, text: string) =>
      row(
        text,
        toggle(text, faults[name], () => {
          faults[name] = !faults[name]
          return run('homeFaults', faults)
        }),
      )
    return [
      fault('isFull', 'Invitations find the home full'),
      fault('isFixed', 'Devices can’t be moved'),
      actions(
        button('Next load fails', () => run('homeFaults', { loads: 1 })),
        button('Next two loads fail', () => run('homeFaults', { loads: 2 })),
        button('50 members', () => run('fillHome')),
      ),
    ]
  },
}

export default section
