/*
 * Asks the phone's native module which apps are installed, and opens them, by URL scheme on iOS
 * and by package name elsewhere.
 */
import type { PartnerApp } from '../../../core/config/partners'
import { phone } from '../../../native/phone'
import { InstalledAppsModule } from '../../../native/sharing'

const getAppId = ({ packageName, iOSScheme = '' }: PartnerApp): string => (phone.isIOS ? iOSScheme : packageName)

/** Returns for each of these apps whether the phone has it. */
export async function findInstalled(apps: readonly PartnerApp[]): Promise<boolean[]> {
  const names = apps.map(getAppId)
  if (phone.isIOS) {
    const found = await InstalledAppsModule.determineAppsInstallationBySchemes(names)
    // An app without a scheme has an empty name and counts as missing, whatever the phone reports.
    return names.map((name) => name !== '' && found.includes(name))
  }
  const found = await InstalledAppsModule.getPackNameInstallInfo(names)
  // This reply is looked up by package name; a name without an entry gives `false`.
  return names.map((name) => Boolean(found[name]))
}
export const openApp = (app: PartnerApp): Promise<boolean> => InstalledAppsModule.openApp(getAppId(app))
