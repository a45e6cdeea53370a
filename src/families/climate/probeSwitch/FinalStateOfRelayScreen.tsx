/*
 * Offers the states in which a rule can leave the relay and marks the current one. The choice goes
 * straight into the draft that the rule editor passed in, so both pages see it at once and nothing
 * is sent from here.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { FinalStateOfRelay } from './entry'
import type { Thing } from '../../../things/model/Thing'
import type { AutoMode } from '../autoControl/AutoMode'

declare module '../../../core/module' {
  interface Routes {
    FinalStateOfRelayScreen: { AutoMode: AutoMode; thing: Thing }
  }
}

/**
 * The keys are the stored values of FinalStateOfRelay. A state added there needs a text here, or
 * the list below no longer type-checks.
 */
const texts = { on: 'POWER_ON_STATE_ITEM_ON', off: 'POWER_ON_STATE_ITEM_OFF', stay: 'FINAL_STATE_STAY' } as const
type State = keyof typeof texts
export const getItemText = (value: State): string => I18n.t(texts[value])

/** Chooses how the relay is left when the time of a rule ends. */
export default observer(function FinalStateOfRelayScreen(props: ScreenProps<'FinalStateOfRelayScreen'>) {
  const { navigation, route } = props
  const { AutoMode } = route.params
  useHeader(navigation, I18n.t('FINAL_STATE_OF_RELAY'))
  const choose = (finalStateOfRelay: State) => {
    // Changes the editor's own draft, so going back needs no result.
    AutoMode.set({ finalStateOfRelay })
    navigation.goBack()
  }
  return (
    <Page>
      <Group>
        {Object.values(FinalStateOfRelay).map((state) => (
          <Row
            key={state}
            name={getItemText(state)}
            picked={AutoMode.finalStateOfRelay === state}
            onPress={() => choose(state)}
          />
        ))}
      </Group>
    </Page>
  )
})
