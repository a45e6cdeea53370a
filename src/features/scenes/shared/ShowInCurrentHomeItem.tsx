import { I18n } from '../../../core/texts/I18n'
import { Row } from '../../../ui/page/Row'

/** The switch that shows a tap scene on the home tab. */
export const ShowInCurrentHomeItem = (props: { iconStateOn: boolean; onPress(state: boolean): unknown }) => (
  <Row
    name={I18n.t('SHOW_IN_CURRENT_HOME')}
    description={I18n.t('SHOW_IN_CURRENT_HOME_DESC')}
    on={props.iconStateOn}
    onToggle={props.onPress}
  />
)
