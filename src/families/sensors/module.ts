import type { Family } from '../../core/module'

const sensors: Family = { name: 'sensors', templates: () => import('./templates') }

export default sensors
