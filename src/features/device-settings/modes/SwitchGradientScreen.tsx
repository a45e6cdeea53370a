import { observer } from 'mobx-react-lite'
import { useRef, useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { leave } from '../../../ui/page/leaving'
import { sendSetting } from '../../../things/settings/sendSetting'
import { QXAddAndReduce } from '../../../ui/cards/QXAddAndReduce'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'

const second = 1000
interface Stepper {
  _getValue(): string | number
}

/** How long a light takes to come up and to go down. */
export default observer(function SwitchGradientScreen({ navigation, route }: ScreenProps<'SwitchGradientScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const lit = useRef<Stepper>(null)
  const dimmed = useRef<Stepper>(null)
  const read = () => ({
    slowlyLit: (thing.protocol.getReported('slowlyLit') ?? 0) as number,
    slowlyDimmed: (thing.protocol.getReported('slowlyDimmed') ?? 0) as number,
  })
  const [start] = useState(read)
  const getChoice = (stepper: Stepper | null) => Math.round(Number(stepper?._getValue()) * second)
  const getChanges = () => {
    const chosen = { slowlyLit: getChoice(lit.current), slowlyDimmed: getChoice(dimmed.current) }
    return Object.fromEntries(Object.entries(chosen).filter(([key, ms]) => ms !== start[key as keyof typeof start]))
  }
  const save = async () => {
    const params = { ...read(), ...getChanges() } // another phone may have set the one that nobody touched here
    await sendSetting(thing, params, { road: 'queue', onSuccess: () => undefined })
    leave(navigation)
  }
  useHeader(
    navigation,
    I18n.t('SWITCH_GRADUAL_CHANGE'),
    I18n.t('SAVE'),
    save,
    () => Object.keys(getChanges()).length > 0,
  )
  return (
    <Page>
      <Group note={I18n.t('SWITCH_GRADUAL_CHANGE_ON')}>
        <Row
          name={I18n.t('SWITCH_GRADUAL_CHANGE_ON_TEXT')}
          control={<QXAddAndReduce ref={lit} defaultValue={start.slowlyLit / second} />}
        />
      </Group>
      <Group note={I18n.t('SWITCH_GRADUAL_CHANGE_OFF')}>
        <Row
          name={I18n.t('SWITCH_GRADUAL_CHANGE_OFF_TEXT')}
          control={<QXAddAndReduce ref={dimmed} defaultValue={start.slowlyDimmed / second} />}
        />
      </Group>
    </Page>
  )
})
