import { I18n } from '../../../core/texts/I18n'
import { Row } from '../../../ui/page/Row'

/** Chooses whether the app's log is sent, too. */
export const LogRow = ({ isOn, onChange }: { isOn: boolean; onChange(isOn: boolean): void }) => (
  <Row several name={I18n.t('UPLOAD_CORRESPOND_INFO')} picked={isOn} onPress={() => onChange(!isOn)} />
)
