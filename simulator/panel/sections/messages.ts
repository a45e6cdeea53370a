import { actions, button, type Section } from '../section'

/** The button that sends all users a notice of the service. */
const section: Section = {
  title: 'Messages',
  order: 5,
  draw: (_, run) => [
    actions(
      button('Notice to everybody', () =>
        run('notice', {
          notice: 'Maintenance tonight from 2:00 to 2:30. Your timers keep running.',
          url: '/content/page/maintenance',
        }),
      ),
    ),
  ],
}

export default section
