import { actions, button, choice, type Run, type Section } from '../section'

const thermostatFaults = {
  fine: 'fine',
  unread: 'not listed',
  unsaved: 'not saved',
  undeleted: 'not deleted',
  unrelated: 'no devices',
}
let fault: keyof typeof thermostatFaults = 'fine'

const makeRoom = (run: Run, subDevMaxNum: number) => run('report', { id: '10009a0195', params: { subDevMaxNum } })

/** What goes wrong for hubs and wall panels that ask the cloud for something. */
const section: Section = {
  title: 'Hubs and wall panels',
  order: 10,
  draw: (_, run) => [
    actions(
      button('Single things and weeks fail', () => run('homeFaults', { isMute: true })),
      button('They answer again', () => run('homeFaults', { isMute: false })),
      button('Another phone deletes a plan', () => run('deletePlan')),
    ),
    actions(
      button('The large panel is full', () => makeRoom(run, 0)),
      button('It has room', () => makeRoom(run, 32)),
    ),
    choice('Thermostats in the cloud', thermostatFaults, fault, (next) => {
      fault = next
      return run('panelFaults', {
        unread: next === 'unread',
        unsaved: next === 'unsaved',
        undeleted: next === 'undeleted',
        unrelated: next === 'unrelated',
      })
    }),
  ],
}

export default section
