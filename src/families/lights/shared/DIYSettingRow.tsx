import type { Routes, ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'
import { Row } from '../../../ui/page/Row'

interface Props {
  navigation: ScreenNavigation
  /** The page on which the state is set. */
  screen: keyof Routes
  thing: Thing
  /** The light that is set now. */
  startupDiy: Params
  saveDIYData(data: Params): void
  /** Leaves out scenes whose colours can be changed. */
  filterScene?: boolean
}

/** Opens the page for the light that a lamp shows when its power returns. */
export const DIYSettingRow = ({ navigation, screen, filterScene, ...params }: Props) => (
  <Row name={I18n.t('SETTING')} onPress={() => navigation.push(screen, { ...params, filterEdit: filterScene })} />
)
