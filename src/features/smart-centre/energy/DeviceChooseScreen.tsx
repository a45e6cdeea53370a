/*
 * Shows the meters of the user's homes in one list, in which several can be picked. The choice
 * lives in local state that starts from the members passed by the opening screen, and reaches that
 * screen through onChoose when the user saves. Until the homes are known, a spinner or an error
 * with a retry takes the place of the list.
 */
import { useState } from 'react'
import type { EnergyMember } from '../../../connectivity/http/requests/energy'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { Zap } from '../../../ui/icons'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'
import { Spinner } from '../../../ui/small/Spinner'
import { useMeters } from './useMeters'

/** Lets the user choose the meters of a group. */
export default function DeviceChooseScreen({ navigation, route }: ScreenProps<'DeviceChooseScreen'>) {
  const { selected, onChoose } = route.params
  const { homes, hasFailed, retry, findMembers } = useMeters()
  const [chosen, setChosen] = useState<readonly EnergyMember[]>(selected)
  const isChosen = (id: string) => chosen.some(({ recordId }) => recordId === id)
  // Keeps just the two fields that identify a member, not the whole meter with its name and online
  // state. A newly picked meter goes to the end.
  const toggleMeter = ({ recordId, uiid }: EnergyMember) =>
    setChosen(isChosen(recordId) ? chosen.filter((one) => one.recordId !== recordId) : [...chosen, { recordId, uiid }])
  // With equal lengths it is enough to look for a selected meter that is gone: A, B against A, C
  // differs because B is missing, while B, A counts as unchanged.
  const isChanged = chosen.length !== selected.length || selected.some(({ recordId }) => !isChosen(recordId))
  const save = () => {
    // Passing the choice through findMembers leaves out members for which it finds no meter.
    onChoose(findMembers(chosen))
    return true
  }
  // Flattens the homes into rows. The first meter of each home carries the home's name as title
  // and the others none, so a home without meters adds neither row nor title.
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
              onPress={() => toggleMeter(meter)}
            />
          )}
          empty={<EmptyState icon={Zap} title={I18n.t('CONSUMPTION_NOT_DEVICE_TIP')} />}
        />
      )}
    </Page>
  )
}
