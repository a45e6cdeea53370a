import type { Family } from '../../things/templates/template'

const climate: Family = { name: 'climate', templates: () => import('./templates') }

export default climate
