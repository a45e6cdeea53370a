import type { Family } from '../../things/templates/template'

const panels: Family = { name: 'panels', templates: () => import('./templates') }

export default panels
