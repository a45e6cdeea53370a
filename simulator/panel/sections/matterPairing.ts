import { matterSteps } from '../../native/peers/newNodes'
import { actions, button, row, type Section, select } from '../section'

/** What goes wrong with each step. */
const faults: Record<string, string> = {}
/** How a step can end. */
const outcomes = [
  { id: '', name: 'works' },
  { id: 'refuse', name: 'refused' },
  { id: 'silent', name: 'no answer' },
]
/** The names of the steps. */
const names = {
  search: 'Search',
  connect: 'Connection',
  attestation: 'Who made it',
  certificates: 'Certificates',
  register: 'Adding it to the home',
  roots: 'List of trusted makers',
}
const isHub = (uiid: number) => [195, 219, 228].includes(uiid)
const networks = ['Home', 'Home5G', 'Next door'].map((id) => ({ id, name: id }))
/** The types that a hub can serve if it serves plugs only. */
const plugsOnly = ['266']
/** The Wi-Fi of each hub. */
const hubNetworks: Record<string, string> = {}

/** New Matter devices, and the hubs that can bring them to the cloud. */
const section: Section = {
  title: 'Matter devices',
  order: 6,
  draw: ({ things }, run) => [
    actions(button('Unpack them again', () => run('matterReset'))),
    ...matterSteps.map((step) =>
      row(
        names[step],
        select(names[step], outcomes, faults[step] ?? '', (fault) => {
          faults[step] = fault
          return run('matterFault', { step, fault })
        }),
      ),
    ),
    ...things
      .filter(({ uiid }) => isHub(uiid))
      .map(({ id, name, params }) =>
        row(
          name,
          select(`${name}, Wi-Fi`, networks, hubNetworks[id] ?? 'Home', (ssid) => {
            hubNetworks[id] = ssid
            return run('hubWifi', { id, ssid })
          }),
          button(
            'Plugs only',
            () => run('report', { id, params: { matterServiceList: params['matterServiceList'] ? null : plugsOnly } }),
            Boolean(params['matterServiceList']),
          ),
        ),
      ),
  ],
}
export default section
