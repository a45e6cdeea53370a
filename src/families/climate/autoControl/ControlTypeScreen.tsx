/*
 * Offers temperature and humidity as the reading a rule follows, and writes the choice straight
 * into the `AutoMode` object from the route. There is no callback, because `ThresholdRows` passes
 * its own observable rule, so its rows show the new reading at once. The two sensor flags are
 * values taken when the page was opened; they don't follow the probe while it is shown.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { ReadingIcon } from '../../../things/kits/readings/Readings'
import type { Quantity } from '../../../things/kits/readings/format'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { toast } from '../../../ui/toasts/ToastUtil'
import type { Thing } from '../../../things/model/Thing'
import type { AutoMode } from './AutoMode'

declare module '../../../core/module' {
  interface Routes {
    ControlTypeScreen: {
      AutoMode: AutoMode
      thing: Thing
      temperatureSensorError: boolean
      humiditySensorError: boolean
    }
  }
}

const Temperature = () => <ReadingIcon quantity="temperature" size={44} />
const Humidity = () => <ReadingIcon quantity="humidity" size={44} />

/** Chooses which reading automatic control follows. One that the probe doesn't give is grey. */
export default observer(function ControlTypeScreen({ navigation, route }: ScreenProps<'ControlTypeScreen'>) {
  const { AutoMode, temperatureSensorError, humiditySensorError } = route.params
  useHeader(navigation, I18n.t('CONTROL_TYPE'))
  const choose = (controlType: Quantity) => {
    // Must go through `changeReading`, not `set`, so that a temperature limit of 30 can't live on
    // as 30 percent. Tapping the reading that is already picked keeps both limits.
    AutoMode.changeReading(controlType)
    navigation.goBack()
  }
  // Without `as const`, `type` would widen to string and no longer fit the `Quantity` that
  // `choose` takes.
  const types = [
    { type: 'temperature', icon: Temperature, name: 'Temperature', isMissing: temperatureSensorError },
    { type: 'humidity', icon: Humidity, name: 'Humidity', isMissing: humiditySensorError },
  ] as const
  return (
    <Page>
      <Group>
        {types.map(({ type, icon, name, isMissing }) => (
          <Row
            key={type}
            icon={icon}
            name={I18n.t(name)}
            picked={AutoMode.controlType === type}
            disabled={isMissing}
            onDisabled={() => toast('NO_SENSOR_CONNECTED')}
            onPress={() => choose(type)}
          />
        ))}
      </Group>
    </Page>
  )
})
