import { useState } from 'react'
import { type EnergyMember, energyRequests, type MeterHome } from '../../../connectivity/http/requests/energy'
import { readWhole } from '../../../connectivity/http/failure'
import { sendWhole } from '../../../connectivity/http/request'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { toList } from '../../../core/util/outside'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { Zap } from '../../../ui/icons'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { useLoaded } from '../../../ui/page/useLoaded'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'
import { Spinner } from '../../../ui/small/Spinner'

/** All meters of the user, by home. */
async function loadMeters(): Promise<readonly MeterHome[]> {
  const { json } = await sendWhole(energyRequests.meters, {})
  return readWhole(json, Array.isArray).filter(({ devices }) => toList(devices).length > 0)
}

/** Which meters belong to a group. */
export default function DeviceChooseScreen({ navigation, route }: ScreenProps<'DeviceChooseScreen'>) {
  const { selected, onChoose } = route.params
  const { value: homes, hasFailed, retry } = useLoaded('meters', loadMeters)
  const [chosen, setChosen] = useState<readonly EnergyMember[]>(selected)
  const isChosen = (id: string) => chosen.some(({ recordId }) => recordId === id)
  const turn = ({ recordId, uiid }: EnergyMember) =>
    setChosen(isChosen(recordId) ? chosen.filter((one) => one.recordId !== recordId) : [...chosen, { recordId, uiid }])
  const isChanged = chosen.length !== selected.length || selected.some(({ recordId }) => !isChosen(recordId))
  const save = () => {
    onChoose([...chosen])
    return true
  }
  const meters = (homes ?? []).flatMap(({ familyName, devices }) =>
    devices.map((meter, place) => ({ meter, title: place ? undefined : familyName })),
  )
  return (
    <Page navigation={navigation} title={I18n.t('CONSUMPTION_DEVICES')} draft={{ isChanged, save }} scrolls={false}>
      {hasFailed && <ErrorState onRetry={retry} />}
      {!homes && !hasFailed && <Spinner style={{ flexGrow: 1 }} />}
      {homes && (
        <RowList
          data={meters}
          getKey={({ meter }) => meter.recordId}
          getTitle={({ title }) => title}
          extraData={chosen}
          renderRow={({ meter }) => (
            <Row
              several
              icon={DeviceHelper.getDeviceIconByUiid(meter.uiid, meter.deviceid)}
              name={meter.name}
              description={meter.online ? undefined : I18n.t('OFFLINE')}
              picked={isChosen(meter.recordId)}
              onPress={() => turn(meter)}
            />
          )}
          empty={<EmptyState icon={Zap} title={I18n.t('CONSUMPTION_NOT_DEVICE_TIP')} />}
        />
      )}
    </Page>
  )
}
