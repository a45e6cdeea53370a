import { laterView } from '../../../../ui/later'
import { loadBehind } from '../../../../core/launch/firstPage'

/** Loaded after the first page. */
export const SuggestionPlace = laterView(async () => (await loadBehind(() => import('./ThirdPartSupportList'))).default)
