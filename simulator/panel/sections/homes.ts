import { actions, button, type Section } from '../section'

/** Makes the home large, and makes all phones load their homes again. */
const section: Section = {
  title: 'Homes',
  order: 4,
  draw: (_, run) => [
    actions(
      button('50 members', () => run('fillHome')),
      button('Add a home with 1,000 things', () => run('bigHome', { count: 1000 })),
      button('Changes to load', () => run('news')),
    ),
  ],
}

export default section
