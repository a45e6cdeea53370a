import type { Family } from '../../things/templates/template'

const sensors: Family = { name: 'sensors', templates: () => import('./templates') }

export default sensors
