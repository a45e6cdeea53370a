import type { Family } from '../../core/module'

const cameras: Family = { name: 'cameras', templates: () => import('./templates') }

export default cameras
