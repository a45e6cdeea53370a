/*
 * Shows a Matter bridge on the shared hub page, with its own hint.
 */
import { I18n } from '../../../core/texts/I18n'
import { detailScreen } from '../../../things/detail/detailScreen'
import { HubStage } from '../hub/HubStage'

export default detailScreen(() => <HubStage hasOwnSearch desc={I18n.t('MATTER_BRIDGE_EMPTY')} />)
