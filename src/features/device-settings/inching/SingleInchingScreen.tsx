import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { findCurrent, useCurrentThing } from '../../../things/model/useCurrentThing'
import { leave } from '../../../ui/page/leaving'
import { sendSetting } from '../../../things/settings/sendSetting'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { isEdited } from '../powerOn/channelEdits'
import { HelpLink } from './HelpLink'
import { type Inching, readInching, toInchingParams } from './inching'
import { InchingStateRow, InchingTimeRow } from './InchingRows'

/** Lets a device with one channel go back by itself after a moment. */
export default observer(function SingleInchingScreen({ navigation, route }: ScreenProps<'SingleInchingScreen'>) {
  const { supportAction, supportHour } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  const [edit, setEdit] = useState<Partial<Inching>>({})
  const change = (next: Partial<Inching>) => setEdit((known) => ({ ...known, ...next }))
  const known = readInching(thing)
  const { pulse, pulseWidth, action } = { ...known, ...edit }

  const save = () => {
    const current = findCurrent(thing) ?? thing
    return sendSetting(current, toInchingParams(current, { ...readInching(current), ...edit }), {
      lan: current.protocol.getInchingApi?.(),
      withoutBroad: true,
      onSuccess: () => leave(navigation),
    })
  }
  useHeader(navigation, I18n.t('INCHING_SETTING'), I18n.t('SAVE'), save, isEdited(known, edit))
  return (
    <Page bottom={<HelpLink navigation={navigation} />}>
      <Group note={I18n.t(supportAction ? 'INCHING_ACTION_NOTE' : 'WHEN_INCHING_MODE')}>
        <Row
          name={I18n.t('INCHING_SETTING')}
          on={pulse === 'on'}
          onToggle={(next) => change({ pulse: next ? 'on' : 'off' })}
        />
        <InchingTimeRow
          {...{ navigation, supportHour }}
          time={pulseWidth}
          onChange={(time) => change({ pulseWidth: time })}
        />
        {supportAction && <InchingStateRow state={action} onChange={(state) => change({ action: state })} />}
      </Group>
    </Page>
  )
})
