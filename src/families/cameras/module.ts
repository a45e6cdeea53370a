import type { Family } from '../../things/templates/template'

const cameras: Family = { name: 'cameras', templates: () => import('./templates') }

export default cameras
