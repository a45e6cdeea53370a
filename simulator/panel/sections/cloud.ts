import { button, choice, row, type Section, toggle } from '../section'

const faults = { none: 'Answer', refuse: 'Refuse', delay: '3 s late', silence: 'Lose' }

const section: Section = {
  title: 'Cloud',
  order: 3,
  draw: ({ isCut, nextRequest = 'none' }, run) => [
    row(
      'Long connection',
      button('Dies unnoticed', () => run('numb')),
      toggle('Long connection', !isCut, () => run('cut', { isCut: !isCut })),
    ),
    choice('Next call', faults, nextRequest, (what) => run('nextRequest', { what: what === 'none' ? '' : what })),
  ],
}

export default section
