import type { ScreenNavigation } from '../../core/module'

const campaign = 'activity:'

/** What the service links to: a page of the web, headed by the words that led there, or one of its campaigns by id. */
export function openPage(navigation: ScreenNavigation, uri: string, title: string): void {
  if (uri.startsWith(campaign)) navigation.navigate('ActivityPage', { id: uri.slice(campaign.length) })
  else navigation.navigate('SystemBrowserScreen', { webUrl: { uri }, title, cmsType: 'BannerCms' })
}
