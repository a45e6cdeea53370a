import { I18n } from '../../core/texts/I18n'
import { CircleQuestionMark } from '../../ui/icons'
import { DangerButton } from '../../ui/page/Buttons'
import { EmptyState } from '../../ui/small/EmptyState'
import { askToDelete, mayDelete } from '../settings/deleteThing'
import { DetailPage } from './DetailPage'
import { detailScreen } from './detailScreen'

/** The page of a device that this version of the app doesn't know. */
export default detailScreen(({ thing, navigation }) => (
  <DetailPage>
    <EmptyState icon={CircleQuestionMark} title={I18n.t('DEVICE_UNKNOWN_TITLE')} desc={I18n.t('DEVICE_UNKNOWN_DESC')} />
    {mayDelete(thing) && <DangerButton name={I18n.t('DELETE_DEVICE')} onPress={() => askToDelete(thing, navigation)} />}
  </DetailPage>
))
