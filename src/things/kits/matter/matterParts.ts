import type { ScreenPropsTemplate } from '../../templates/template'
import { getMatterMaskDescs, openMatterHelp } from '../../detail/matterHelp'

/** How the phone reaches devices of all Matter types. */
export const matterDevice = {
  wave: ['matter', 'wifi'],
  requestPriority: { matter: 19, wifi: 29 },
  matterSupport: true,
} as const
/** Props for the pages of all Matter types: help while the device can't be reached. */
export const matterPage: Partial<ScreenPropsTemplate> = {
  getCustomMaskDescs: getMatterMaskDescs,
  maskLinks: { 2: { text: 'WATCH_MATTER_CENTER', route: 'MatterHubCenterScreen' } },
  customViewDetails: openMatterHelp,
}
