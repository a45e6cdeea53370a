import { matterSteps } from '../../native/peers/newNodes'
import { actions, button, row, type Section, select } from '../section'

const faults: Record<string, string> = {}
const ways = [
  { id: '', name: 'works' },
  { id: 'refuse', name: 'refused' },
  { id: 'silent', name: 'no answer' },
]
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
const plugsOnly = ['266']
const places: Record<string, string> = {}

/** New Matter devices, and the hubs that can bring them to the cloud. */
const section: Section = {
  title: 'Matter devices',
  order: 6,
  draw: ({ things }, run) => [
    actions(button('Unpack them again', () => run('matterReset'))),
    ...matterSteps.map((step) =>
      row(
        names[step],
        select(names[step], ways, faults[step] ?? '', (fault) => {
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
          select(`${name}, Wi-Fi`, networks, places[id] ?? 'Home', (ssid) => {
            places[id] = ssid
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
