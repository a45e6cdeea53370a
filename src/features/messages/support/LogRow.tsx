import { I18n } from '../../../core/texts/I18n'
import { Row } from '../../../ui/page/Row'

/** The row with which the user decides whether the app's log goes along with a message to the support team. */
export const LogRow = ({ isOn, onChange }: { isOn: boolean; onChange(isOn: boolean): void }) => (
  <Row several name={I18n.t('UPLOAD_CORRESPOND_INFO')} picked={isOn} onPress={() => onChange(!isOn)} />
)
