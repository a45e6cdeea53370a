import { I18n } from '../../core/texts/I18n'
import { TriangleAlert } from '../../ui/icons'
import { EmptyState } from '../../ui/small/EmptyState'
import { DetailPage } from './DetailPage'

/** The page of a device whose state couldn't be read. It says so, and its settings can still be opened. */
export const UnreadablePage = () => (
  <DetailPage>
    <EmptyState icon={TriangleAlert} title={I18n.t('DEVICE_UNREADABLE')} desc={I18n.t('DEVICE_UNREADABLE_DESC')} />
  </DetailPage>
)
