/*
 * Offers two lists in one, for temperature and for humidity, each beginning with the automatic
 * choice and followed by every source device. Presses only edit the draft of the home's sensor
 * record; `saveAndTell` is what the page runs to save it. In the draft a device id means a fixed
 * sensor, and undefined means the automatic choice.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { writeReading } from '../../../core/util/words'
import { getThingPicture } from '../../../things/cards/parts'
import { useDraft } from '../../../things/changes/Draft'
import { describeSilence } from '../../../things/model/stateAge'
import type { Thing } from '../../../things/model/Thing'
import { wholeHome } from '../../../things/model/wholeHome'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { sensorOfHome } from '../core/homeRecord'
import { getRoomName } from '../core/rooms'
import { saveAndTell } from '../core/saveAndTell'
import { smartCenterStore } from '../core/smartCenterStore'
import { useCloseWithHome } from '../core/useCloseWithHome'
import { readInUnitOfHome, type Source } from './readings'

const titles = { temp: 'SMART_CENTER_ENV_TEMPERATURE', humi: 'SMART_CENTER_ENV_HUMIDITY' } as const

/**
 * The order of the two sections on the page.
 */
const kinds = ['temp', 'humi'] as const

/** One row of the list: a device, or without `thing` "Choose automatically". */
interface Choice {
  source: Source
  thing?: Thing
}
/**
 * `Required` makes `thing` mandatory, as the automatic choice is drawn by a plain `Row` instead.
 */
interface SourceProps extends Required<Choice> {
  picked: boolean
  onPress(): void
}
const SourceRow = observer(function SourceRow({ source, thing, ...row }: SourceProps) {
  // The reading is in the home's unit, so rows can be compared. If the device is silent, that is
  // written in place of the reading.
  const { value, unit } = readInUnitOfHome(thing, source)
  return (
    <Row
      icon={getThingPicture(thing)}
      name={thing.name}
      description={getRoomName(thing)}
      value={describeSilence(thing) || writeReading(value, unit)}
      {...row}
    />
  )
})

/** Lets the user choose the devices whose temperature and humidity are shown for the home. */
export default observer(function HomeEnvInfoEditScreen({ navigation }: ScreenProps<'HomeEnvInfoEditScreen'>) {
  useCloseWithHome(navigation)
  const draft = useDraft(sensorOfHome)
  const { tempAndHumiSources: things } = smartCenterStore
  // With 2 devices this makes 6 rows: automatic, A, B for temperature, then the same for humidity.
  // The automatic row must stay first in its section, because it carries the section's title. Each
  // device occurs twice, which is why the row's key includes `source`.
  const data = kinds.flatMap((source): Choice[] => [{ source }, ...things.map((thing) => ({ source, thing }))])
  // The rows' data doesn't hold the picks, so the list gets them separately as `extraData`.
  const chosen = draft.value
  /** Whether "Choose automatically" is ticked, also because the chosen sensor was removed from the home. */
  const isAny = (source: Source) =>
    !chosen[source] || (wholeHome() && !things.some(({ deviceid }) => deviceid === chosen[source]))
  return (
    <Page
      navigation={navigation}
      title={I18n.t('SMART_CENTER_MODULE_ENV_HUMI_SET')}
      draft={draft}
      save={() => saveAndTell(draft)}
      scrolls={false}
    >
      <RowList
        data={data}
        extraData={chosen}
        getKey={({ source, thing }) => `${source} ${thing?.deviceid}`}
        getTitle={({ source, thing }) => (thing ? undefined : I18n.t(titles[source]))}
        renderRow={({ source, thing }) =>
          thing ? (
            <SourceRow
              {...{ source, thing }}
              picked={thing.deviceid === chosen[source]}
              onPress={() => draft.edit({ [source]: thing.deviceid })}
            />
          ) : (
            <Row
              name={I18n.t('SMART_CENTER_ENV_ANY')}
              picked={isAny(source)}
              onPress={() => draft.edit({ [source]: undefined })}
            />
          )
        }
      />
    </Page>
  )
})
