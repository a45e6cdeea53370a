/*
 * Connects the shared motion rows to an old phone's settings. The level and the notice switch are
 * drawn from what the thing reports, and each change goes out as a parameter of the thing. The
 * page itself remembers only the last level that wasn't off.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { toNumber } from '../../../core/util/outside'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { quietOptions, sendSetting } from '../../../things/settings/sendSetting'
import type { Params } from '../../../things/templates/template'
import { Page } from '../../../ui/page/Page'
import { defaultLevel, MotionRows } from './MotionRows'
import { ownersOnly } from './ownersOnly'

/** Motion detection of an old phone that serves as a camera. Each change is sent at once. */
export default observer(function PhoneCameraMotionSettingScreen(props: ScreenProps<'PhoneCameraMotionSettingScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const level = toNumber(thing.protocol.getReported('motion_detect'))
  const [lastLevel, setLastLevel] = useState(level || defaultLevel)
  const sendParams = (params: Params) => sendSetting(thing, params, quietOptions)
  const setLevel = (next: number) => {
    // Turning off keeps the level that was in use: at level 3, `next` is 0, so 3 is remembered and
    // sent when detection is turned on again.
    setLastLevel(next || level || lastLevel)
    // Picking the level that is already reported sends nothing.
    return next === level ? undefined : sendParams({ motion_detect: next })
  }
  return (
    <Page navigation={navigation} title={I18n.t('MEARI_MOTION_CHECK')}>
      <MotionRows
        level={level}
        isNotified={toNumber(thing.protocol.getReported('motion_notify')) > 0}
        disabledForGuests={ownersOnly(thing)}
        onToggle={(isOn) => setLevel(isOn ? lastLevel : 0)}
        onLevel={setLevel}
        onNotice={(isOn) => sendParams({ motion_notify: Number(isOn) })}
      />
    </Page>
  )
})
