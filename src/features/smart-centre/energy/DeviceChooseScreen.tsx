import { useState } from 'react'
import { ActivityIndicator } from 'react-native'
import { type EnergyMember, energyRequests, type MeterHome } from '../../../connectivity/http/requests/energy'
import { sendWhole } from '../../../connectivity/http/request'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { toList } from '../../../core/util/outside'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { Zap } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { useLoaded } from '../../../ui/page/useLoaded'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'

/** All meters of the user, by home. */
async function loadMeters(): Promise<readonly MeterHome[]> {
  const { json } = await sendWhole(energyRequests.meters, {})
  if (json.error !== 0) throw json
  return toList<MeterHome>(json.data).filter(({ devices }) => toList(devices).length > 0)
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
  return (
    <Page navigation={navigation} title={I18n.t('CONSUMPTION_DEVICES')} draft={{ isChanged, save }}>
      {hasFailed && <ErrorState onRetry={retry} />}
      {!homes && !hasFailed && <ActivityIndicator style={{ flexGrow: 1 }} />}
      {homes?.length === 0 && <EmptyState icon={Zap} title={I18n.t('CONSUMPTION_NOT_DEVICE_TIP')} />}
      {homes?.map(({ familyId, familyName, devices }) => (
        <Group key={familyId} title={familyName}>
          {devices.map((meter) => (
            <Row
              several
              key={meter.recordId}
              icon={DeviceHelper.getDeviceIconByUiid(meter.uiid, meter.deviceid)}
              name={meter.name}
              description={meter.online ? undefined : I18n.t('OFFLINE')}
              picked={isChosen(meter.recordId)}
              onPress={() => turn(meter)}
            />
          ))}
        </Group>
      ))}
    </Page>
  )
}
