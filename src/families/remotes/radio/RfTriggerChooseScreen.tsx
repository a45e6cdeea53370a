import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { toast } from '../../../ui/toasts/ToastUtil'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { getChannel, getLabel } from './records'

/** Chooses the key of a radio remote that makes a camera record when it is pressed. */
export default function RfTriggerChooseScreen({ navigation, route }: ScreenProps<'RfTriggerChooseScreen'>) {
  const { buttonName = [], triggerDate, callBack } = route.params
  const [chosen, setChosen] = useState<number>()
  const save = () => {
    if (chosen === undefined) return toast('PLEASE_SELECT_REMOTE_BUTTON')
    callBack({ ...triggerDate, serverStr: `update.params.cmd=='trigger'&&update.params.rfTrig${chosen}!=null` })
    return true
  }
  return (
    <Page navigation={navigation} title={I18n.t('CHOOSE_REMOTE')} save={save}>
      <Group>
        {buttonName.map((button) => {
          const rfChl = getChannel(button)
          return <Row key={rfChl} name={getLabel(button)} picked={rfChl === chosen} onPress={() => setChosen(rfChl)} />
        })}
      </Group>
    </Page>
  )
}
