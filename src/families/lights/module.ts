import type { Family } from '../../core/module'

const lights: Family = { name: 'lights', templates: () => import('./templates') }

export default lights
