import { laterView } from '../../../../ui/later'
import { loadBehind } from '../../../../core/launch/firstPage'

/** Nobody waits for it: it comes behind the first page. */
export const SuggestionPlace = laterView(async () => (await loadBehind(() => import('./ThirdPartSupportList'))).default)
