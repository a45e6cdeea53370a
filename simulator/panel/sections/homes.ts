import { actions, button, row, type Section } from '../section'

const faults = { isFull: false, isFixed: false }

const section: Section = {
  title: 'Homes',
  order: 4,
  draw(_, run) {
    const toggle = (name: keyof typeof faults, text: string) =>
      button(
        text,
        () => {
          faults[name] = !faults[name]
          return run('homeFaults', faults)
        },
        faults[name],
      )
    return [
      row('Loading the homes'),
      actions(
        button('Fails once', () => run('homeFaults', { loads: 1 })),
        button('Fails twice', () => run('homeFaults', { loads: 2 })),
      ),
      row('The cloud refuses'),
      actions(toggle('isFull', 'Invitations: too many members'), toggle('isFixed', 'Moving devices')),
      actions(button('50 members in the current home', () => run('fillHome'))),
    ]
  },
}

export default section
