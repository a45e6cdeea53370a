import { actions, button, row, type Section, toggle } from '../section'

let isRefused = false

const section: Section = {
  title: 'Home and messages',
  order: 5,
  draw: (_, run) => [
    actions(
      button('Notice to everybody', () =>
        run('notice', {
          notice: 'Maintenance tonight from 2:00 to 2:30. Your timers keep running.',
          url: '/content/page/maintenance',
        }),
      ),
      button('Add a home with 1,000 things', () => run('bigHome', { count: 1000 })),
      button('Changes to load', () => run('news')),
    ),
    row(
      'Histories are refused',
      toggle('Histories are refused', isRefused, () => {
        isRefused = !isRefused
        return run('refuseHistory', { isRefused })
      }),
    ),
  ],
}

export default section
