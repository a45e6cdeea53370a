import { actions, button, make, row, type Section } from '../section'

const section: Section = {
  title: 'Cloud',
  order: 3,
  draw({ code, isCut, nextRequest }, run) {
    const next = (what: string, name: string) =>
      button(name, () => run('nextRequest', { what: nextRequest === what ? '' : what }), nextRequest === what)
    return [
      row('Verification code', make('span', { className: 'code' }, code)),
      row(
        'Long connection',
        button(isCut ? 'Cut' : 'Open', () => run('cut', { isCut: !isCut }), !isCut),
      ),
      row('Next request'),
      actions(next('refuse', 'Refuse'), next('delay', 'Delay 3 s'), next('silence', 'Don’t answer')),
    ]
  },
}

export default section
