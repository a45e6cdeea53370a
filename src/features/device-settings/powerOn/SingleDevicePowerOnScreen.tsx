import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { findCurrent, useCurrentThing } from '../../../things/model/useCurrentThing'
import { leave } from '../../../ui/page/leaving'
import { sendSetting } from '../../../things/settings/sendSetting'
import type { Params } from '../../../things/templates/template'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { isEdited } from './channelEdits'
import { drawChoices } from './drawChoices'
import { DelaySwitchRow, DelayTimeRow } from './DelayRows'
import { getChoices, getPowerOnPath, type PowerOnState, readPowerOn, toPowerOnParams } from './powerOn'

/** What a device with one channel does when it gets power again. */
export default observer(function SingleDevicePowerOnScreen({
  navigation,
  route,
}: ScreenProps<'SingleDevicePowerOnScreen'>) {
  const { isSupportStartUpWithDelay: withDelay } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  const [edit, setEdit] = useState<Partial<PowerOnState>>({})
  const [ownLight, setOwnLight] = useState<Params>()
  const change = (next: Partial<PowerOnState>) => setEdit((known) => ({ ...known, ...next }))
  const known = readPowerOn(thing)
  const state = { ...known, ...edit }
  const light = ownLight ?? thing.protocol.getStartUpDefaultParams?.() ?? {}

  const save = () => {
    const current = findCurrent(thing) ?? thing
    const params = toPowerOnParams(current, { ...readPowerOn(current), ...edit }, light, withDelay)
    return sendSetting(current, params, {
      lan: getPowerOnPath(current),
      withoutBroad: true,
      onSuccess: () => leave(navigation),
    })
  }
  useHeader(navigation, I18n.t('ENERGIZING_STATE'), I18n.t('SAVE'), save, isEdited(known, edit) || Boolean(ownLight))
  const delay = { navigation, delay: state, onChange: change }
  return (
    <Page>
      <Group note={I18n.t('ENERGIZING_STATE_BOTTOM_SUMMARY')}>
        {drawChoices({
          choices: getChoices(thing, route.params, known.startup),
          picked: state.startup,
          onPick: (startup) => change({ startup }),
          drawOwnLight: () =>
            thing.template.settingTemplate.powerOnOffOtherOperators?.(navigation, thing, light, setOwnLight),
        })}
      </Group>
      {withDelay && (
        <Group note={I18n.t('POWER_DELAY_DESC')}>
          <DelaySwitchRow {...delay} />
          <DelayTimeRow {...delay} />
        </Group>
      )}
    </Page>
  )
})
