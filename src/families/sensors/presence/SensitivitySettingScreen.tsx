/*
 * Offers three levels of sensitivity, of which one is picked. A press puts the level's number into
 * the draft, and the mark follows the draft rather than the sensor's last report.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useDraft } from '../../../things/changes/Draft'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { valueOf } from './valueOf'

/**
 * `value` is the number that is sent as `sensitivity` and compared with the reported one, so it
 * can't be renumbered freely.
 */
const sensitiveList = [
  { text: 'LOW_SENSITIVITY', value: 1 },
  { text: 'MEDIUM_SENSITIVITY', value: 2 },
  { text: 'HIGHT_SENSITIVITY', value: 3 },
] as const

/** Sets how small a movement the sensor notices. */
export default observer(function SensitivitySettingScreen(props: ScreenProps<'SensitivitySettingScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  // There is no default here: until the sensor has reported a level, the value is undefined and no
  // row is marked.
  const draft = useDraft(() => valueOf(thing, 'sensitivity'))
  return (
    <Page navigation={navigation} title={I18n.t('SENSOR_SENSITIVITY')} draft={draft}>
      <Group note={I18n.t('SENSITIVITY_NOTE')}>
        {sensitiveList.map(({ text, value }) => (
          <Row
            key={value}
            name={I18n.t(text)}
            picked={value === draft.value.value}
            onPress={() => draft.edit({ value })}
          />
        ))}
      </Group>
    </Page>
  )
})
