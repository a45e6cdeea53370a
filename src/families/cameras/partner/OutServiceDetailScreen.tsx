import { I18n } from '../../../core/texts/I18n'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { Cctv } from '../../../ui/icons'
import { EmptyState } from '../../../ui/small/EmptyState'

/** Says that the maker's cloud no longer exists, so that there is no picture. */
export default detailScreen(() => (
  <DetailPage>
    <EmptyState icon={Cctv} title={I18n.t('CAMERA_OUT_OF_SERVICE')} desc={I18n.t('CAMERA_OUT_OF_SERVICE_NOTE')} />
  </DetailPage>
))
