/*
 * Lets the user rename a thermostat, change its sensor or precision, or delete it. There is no
 * draft: each change is sent at once through TempControlService, and awaitOutcome deals with the
 * code that comes back. The rows are drawn from the thermostat that useThermostat returns, not
 * from the value just chosen.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { askToDelete } from '../../../../ui/dialogs/askToDelete'
import { DangerButton } from '../../../../ui/page/Buttons'
import { Group } from '../../../../ui/page/Group'
import { Page } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { awaitOutcome } from './changes'
import { choosePrecision, chooseSensor, editName, writePrecision } from './choices'
import { getName } from './record'
import { TempControlService } from './TempControlService'
import { useThermostat } from './useThermostat'

/** The settings of a thermostat: its name, sensor and precision. */
export default observer(function TemAndHumSettingScreen({ navigation, route }: ScreenProps<'TemAndHumSettingScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const { thermostat } = useThermostat(thing, route.params.detailInfo)
  const { id, trigger, precision } = thermostat
  const name = getName(thermostat)
  // Hands the promise of the outcome back to the editor, since here the name has to be sent. For a
  // new thermostat, the same editor gets true at once.
  const rename = () =>
    editName(navigation, name, (next) => awaitOutcome(TempControlService.changeThemostatName(id, next, thing)))
  // Sends nothing if no sensor was chosen or the same one was chosen again.
  const changeSensor = async () => {
    const next = await chooseSensor(trigger)
    if (next && next !== trigger) await awaitOutcome(TempControlService.changeTrigger(id, next, thing))
  }
  // A thermostat without a stored precision is shown with 0, but is compared as undefined here, so
  // a first choice counts as a change.
  const changePrecision = async () => {
    const next = await choosePrecision(precision)
    if (next && next !== precision) await awaitOutcome(TempControlService.changePrecision(id, next, thing))
  }
  // The question contains the name, so the user can tell which of the panel's thermostats would
  // go. Without a yes, nothing is sent.
  const remove = async () => {
    const isSure = await askToDelete({
      title: I18n.t('THERMOSTAT_DELETE', { name }),
      desc: I18n.t('THERMOSTAT_DELETE_NOTE'),
    })
    if (isSure) await awaitOutcome(TempControlService.deleteTempControl(id, thing)) // the thermostat's own page closes with this one
  }
  return (
    <Page
      navigation={navigation}
      title={I18n.t('SETTING')}
      bottom={<DangerButton name={I18n.t('DELETE')} onPress={() => void remove()} />}
    >
      <Group>
        <Row name={I18n.t('NAME')} value={name} onPress={rename} />
        <Row
          name={I18n.t('TEMP_HUMI_DISPLAY')}
          value={ThingsStore.getDeviceEntityByID(trigger)?.name}
          onPress={() => void changeSensor()}
        />
        <Row
          name={I18n.t('CONTROL_TEMPERATURE_PRECISION')}
          value={writePrecision(precision ?? 0)}
          onPress={() => void changePrecision()}
        />
      </Group>
    </Page>
  )
})
