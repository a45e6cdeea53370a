import { I18n } from '../../core/texts/I18n'
import { CircleQuestionMark } from '../../ui/icons'
import { EmptyState } from '../../ui/small/EmptyState'
import { DetailPage } from './DetailPage'
import { detailScreen } from './detailScreen'

/** The page of a device that this version of the app doesn't know. */
export default detailScreen(() => (
  <DetailPage>
    <EmptyState icon={CircleQuestionMark} title={I18n.t('DEVICE_UNKNOWN_TITLE')} desc={I18n.t('DEVICE_UNKNOWN_DESC')} />
  </DetailPage>
))
