import { useEffect, useState } from 'react'
import { ActivityIndicator } from 'react-native'
import { type EnergyMember, energyRequests, type MeterHome } from '../../../connectivity/http/requests/energy'
import { orNothing } from '../../../connectivity/http/failure'
import { sendWhole } from '../../../connectivity/http/request'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { toList } from '../../../core/util/outside'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { Zap } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'

/** All meters of the user, by home; null when they couldn't be read. */
function useMeters(): { homes?: readonly MeterHome[] | null; retry(): void } {
  const [homes, setHomes] = useState<readonly MeterHome[] | null>()
  const [tries, setTries] = useState(0)
  useEffect(() => {
    void orNothing('meters', sendWhole(energyRequests.meters, {})).then((reply) =>
      setHomes(reply?.json.error === 0 ? toList(reply.json.data) : null),
    )
  }, [tries])
  const retry = () => {
    setHomes(undefined)
    setTries(tries + 1)
  }
  return { homes, retry }
}

/** Which meters belong to a group. */
export default function DeviceChooseScreen({ navigation, route }: ScreenProps<'DeviceChooseScreen'>) {
  const { selected, onChoose } = route.params
  const { homes, retry } = useMeters()
  const [chosen, setChosen] = useState<readonly EnergyMember[]>(selected)
  const isChosen = (id: string) => chosen.some(({ recordId }) => recordId === id)
  const turn = ({ recordId, uiid }: EnergyMember) =>
    setChosen(isChosen(recordId) ? chosen.filter((one) => one.recordId !== recordId) : [...chosen, { recordId, uiid }])
  const isChanged = chosen.length !== selected.length || selected.some(({ recordId }) => !isChosen(recordId))
  const save = () => {
    onChoose([...chosen])
    return true
  }
  const withMeters = homes?.filter(({ devices }) => devices.length > 0)
  return (
    <Page navigation={navigation} title={I18n.t('CONSUMPTION_DEVICES')} draft={{ isChanged, save }}>
      {homes === null && <ErrorState onRetry={retry} />}
      {homes === undefined && <ActivityIndicator style={{ flexGrow: 1 }} />}
      {withMeters?.length === 0 && <EmptyState icon={Zap} title={I18n.t('CONSUMPTION_NOT_DEVICE_TIP')} />}
      {withMeters?.map(({ familyId, familyName, devices }) => (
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
