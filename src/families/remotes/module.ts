import type { Family } from '../../core/module'

const remotes: Family = { name: 'remotes', templates: () => import('./templates') }

export default remotes
