import { laterView } from '../../../../ui/later'
import { loadBehind } from '../../../../core/launch/firstPage'

/** The partners that the home tab suggests to link, loaded after the first page. */
export const SuggestionPlace = laterView(async () => (await loadBehind(() => import('./ThirdPartSupportList'))).default)
