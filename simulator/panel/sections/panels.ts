import { actions, button, type Run, type Section } from '../section'

/** Sets how many devices the large panel can have. */
const setMaxDevices = (run: Run, subDevMaxNum: number) => run('report', { id: '10009a0195', params: { subDevMaxNum } })

/** Fills the large panel, and lets another phone delete a plan of a thermostat. */
const section: Section = {
  title: 'Wall panels',
  order: 10,
  draw: (_, run) => [
    actions(button('Another phone deletes a plan', () => run('deletePlan'))),
    actions(
      button('The large panel is full', () => setMaxDevices(run, 0)),
      button('It has room', () => setMaxDevices(run, 32)),
    ),
  ],
}

export default section
