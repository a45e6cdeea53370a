import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { Group } from '../../../../ui/page/Group'
import { Page } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { WidgetPicture } from './WidgetPicture'

/** Shows how the today widget looks now, and leads to the page that changes it. */
export default function UserCenterWidgetScreen({ navigation }: ScreenProps<'UserCenterWidgetScreen'>) {
  return (
    <Page navigation={navigation} title={I18n.t('TODAY_WIDGET')}>
      <WidgetPicture />
      <Group note={I18n.t('TODAY_WIDGET_NOTE')}>
        <Row name={I18n.t('ADD_TODAY_WIDGET')} onPress={() => navigation.navigate('UserCenterWidgetEditScreen')} />
      </Group>
    </Page>
  )
}
