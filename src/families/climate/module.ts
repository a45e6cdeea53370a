import type { Family } from '../../core/module'

const climate: Family = { name: 'climate', templates: () => import('./templates') }

export default climate
