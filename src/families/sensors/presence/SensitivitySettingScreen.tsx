import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { sendSetting } from '../../../things/settings/sendSetting'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'

const sensitiveList = [
  { text: 'LOW', value: 1 },
  { text: 'MEDIUM', value: 2 },
  { text: 'HIGHT', value: 3 },
] as const

/** How small a movement the sensor notices. */
export default observer(function SensitivitySettingScreen(props: ScreenProps<'SensitivitySettingScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const [before] = useState<number | undefined>(thing.params['sensitivity'])
  const [choseSensitive, choose] = useState(before)
  const save = async () => {
    if (choseSensitive === before || (await sendSetting(thing, { sensitivity: choseSensitive }))) navigation.pop()
  }
  useHeader(navigation, I18n.t('SENSOR_SENSITIVITY'), I18n.t('Save'), save, choseSensitive !== before)
  return (
    <Page>
      <Group note={I18n.t('SENSITIVITY_NOTE')}>
        {sensitiveList.map(({ text, value }) => (
          <Row key={value} name={I18n.t(text)} picked={value === choseSensitive} onPress={() => choose(value)} />
        ))}
      </Group>
    </Page>
  )
})
