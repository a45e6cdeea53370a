import { I18n } from '../../core/texts/I18n'
import { TriangleAlert } from '../../ui/icons'
import { EmptyState } from '../../ui/small/EmptyState'
import { DetailPage } from './DetailPage'

/** A device whose state couldn't be read: its page says so, and its settings stay in reach. */
export const UnreadablePage = () => (
  <DetailPage>
    <EmptyState icon={TriangleAlert} title={I18n.t('DEVICE_UNREADABLE')} desc={I18n.t('DEVICE_UNREADABLE_DESC')} />
  </DetailPage>
)
