import type { Family } from '../../things/templates/template'

const lights: Family = { name: 'lights', templates: () => import('./templates') }

export default lights
