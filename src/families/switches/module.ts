import type { Family } from '../../core/module'

const switches: Family = { name: 'switches', templates: () => import('./templates') }

export default switches
