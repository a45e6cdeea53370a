import type { Family } from '../../core/module'

const panels: Family = { name: 'panels', templates: () => import('./templates') }

export default panels
