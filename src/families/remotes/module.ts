import type { Family } from '../../things/templates/template'

const remotes: Family = { name: 'remotes', templates: () => import('./templates') }

export default remotes
