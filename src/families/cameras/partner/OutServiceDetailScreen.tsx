import { I18n } from '../../../core/texts/I18n'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { Cctv } from '../../../ui/icons'
import { EmptyState } from '../../../ui/small/EmptyState'

/** Its maker has given up the cloud that its picture came through. */
export default detailScreen(() => (
  <DetailPage>
    <EmptyState icon={Cctv} title={I18n.t('CAMERA_OUT_OF_SERVICE')} desc={I18n.t('CAMERA_OUT_OF_SERVICE_NOTE')} />
  </DetailPage>
))
