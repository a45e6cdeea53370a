import type { ScreenNavigation } from '../../core/module'

/** How links to campaigns begin. */
const campaign = 'activity:'

/** Opens a link of the service: a web page under this title, or one of its campaigns ("activity:" and the id). */
export function openPage(navigation: ScreenNavigation, uri: string, title: string): void {
  if (uri.startsWith(campaign)) navigation.navigate('ActivityPage', { id: uri.slice(campaign.length) })
  else navigation.navigate('SystemBrowserScreen', { webUrl: { uri }, title, cmsType: 'BannerCms' })
}
