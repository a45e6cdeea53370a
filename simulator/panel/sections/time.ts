import { actions, button, row, type Section } from '../section'

const minute = 60_000
/** How far the buttons move the time, in milliseconds. */
const steps = { '1 min': minute, '10 min': 10 * minute, '1 h': 60 * minute, '1 day': 1440 * minute }

/** The part of the panel that shows the simulated time, and moves it on. */
const section: Section = {
  title: 'Time',
  order: 4,
  draw: ({ now }, run) => [
    row(new Date(now).toLocaleString()),
    actions(
      ...Object.entries(steps).map(([name, milliseconds]) => button(`+ ${name}`, () => run('step', { milliseconds }))),
    ),
  ],
}

export default section
