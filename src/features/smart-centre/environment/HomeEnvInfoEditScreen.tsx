import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { writeReading } from '../../../core/util/words'
import { getThingPicture } from '../../../things/cards/parts'
import { useDraft } from '../../../things/changes/Draft'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { sensorOfHome } from '../core/homeRecord'
import { getRoomName } from '../core/rooms'
import { saveAndTell } from '../core/saveAndTell'
import { smartCenterStore } from '../core/smartCenterStore'
import { useHomePage } from '../core/useHomePage'
import { readSource, type Source } from './readings'

const titles = { temp: 'SMART_CENTER_ENV_TEMPERATURE', humi: 'SMART_CENTER_ENV_HUMIDITY' } as const

/** Which device speaks for the home: one for the temperature, one for the humidity. */
export default observer(function HomeEnvInfoEditScreen({ navigation }: ScreenProps<'HomeEnvInfoEditScreen'>) {
  useHomePage(navigation)
  const draft = useDraft(sensorOfHome)
  const choose = (source: Source) => {
    const chosen = draft.value[source]
    return (
      <Group key={source} title={I18n.t(titles[source])}>
        <Row
          name={I18n.t('SMART_CENTER_ENV_ANY')}
          picked={!chosen}
          onPress={() => draft.edit({ [source]: undefined })}
        />
        {smartCenterStore.tempAndHumiSources.map((thing) => {
          const { value, unit } = readSource(thing, source)
          return (
            <Row
              key={thing.deviceid}
              icon={getThingPicture(thing)}
              name={thing.name}
              description={getRoomName(thing)}
              value={writeReading(value, unit)}
              picked={thing.deviceid === chosen}
              onPress={() => draft.edit({ [source]: thing.deviceid })}
            />
          )
        })}
      </Group>
    )
  }
  return (
    <Page
      navigation={navigation}
      title={I18n.t('SMART_CENTER_MODULE_ENV_HUMI_SET')}
      draft={draft}
      save={() => saveAndTell(draft)}
    >
      {choose('temp')}
      {choose('humi')}
    </Page>
  )
})
