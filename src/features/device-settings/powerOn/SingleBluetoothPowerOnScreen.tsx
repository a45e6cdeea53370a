/*
 * Sends a device's power-on choice and remembers it locally, since no report will confirm it. The
 * page keeps the user's picks in its own state and falls back on what the protocol remembers.
 * Saving builds the params from the choice and the light, and only a successful send stores both
 * and closes the page.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { isSame } from '../../../things/changes/mergeEdits'
import { toCurrent, useCurrentThing } from '../../../things/model/useCurrentThing'
import { closePage } from '../../../ui/page/leaving'
import { sendSetting } from '../../../things/settings/sendSetting'
import type { Params } from '../../../things/templates/template'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { toast } from '../../../ui/toasts/ToastUtil'
import { renderChoices } from './renderChoices'

/** Chooses what a device does when it gets power again. The device never reports that, so the last choice is shown. */
export default observer(function SingleBluetoothPowerOnScreen({
  navigation,
  route,
}: ScreenProps<'SingleBluetoothPowerOnScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const { protocol, template } = thing
  const known: string | undefined = protocol.startup
  // Undefined until the user picks something, so the remembered choice shows through.
  const [choice, setChoice] = useState<string>()
  const [newLight, setNewLight] = useState<Params>()
  const current = choice ?? known
  // With nothing remembered the light is an empty record, which the editor and the save both
  // receive.
  const knownLight: Params = protocol.last?.values.startupDiy ?? {}
  const light = newLight ?? knownLight
  // The user's own light is offered only if the template has a `startUpTemplate`.
  const choices = ['on', 'off', 'stay', ...(template.startUpTemplate ? ['diy'] : [])]

  const save = async () => {
    // Nothing picked and nothing remembered: there is no command to build.
    if (!current) return toast('POWER_ON_NOTHING_CHOSEN')
    const device = toCurrent(thing)
    // Order matters: the choice is stored once the send has worked, so a failed one leaves the old
    // choice and the page open.
    const onSuccess = () => {
      device.protocol.keepPowerOn!(current, light)
      closePage(navigation)
    }
    await sendSetting(device, device.protocol.getPowerOnParams!(current, light), { onSuccess })
  }
  // An edited light counts only while "diy" is picked, and changing it back to the same contents
  // makes the page unchanged again.
  const isChanged = current !== known || (current === 'diy' && !isSame(light, knownLight))
  // without a draft "Save" is never grey: the device may have missed the last choice
  return (
    <Page navigation={navigation} title={I18n.t('ENERGIZING_STATE')} save={save} isChanged={isChanged}>
      <Group note={I18n.t('ENERGIZING_STATE_BOTTOM_SUMMARY')}>
        {renderChoices({
          choices,
          picked: current,
          onPick: setChoice,
          renderOwnLight: () =>
            template.settingTemplate.powerOnOffOtherOperators?.(navigation, thing, light, setNewLight),
        })}
      </Group>
    </Page>
  )
})
