import { laterView } from '../../../../ui/later'
import { loadBehind } from '../../../../core/launch/firstPage'

/** The suggestions on the home tab, loaded after the first page. */
export const SuggestionPlace = laterView(async () => (await loadBehind(() => import('./ThirdPartSupportList'))).default)
