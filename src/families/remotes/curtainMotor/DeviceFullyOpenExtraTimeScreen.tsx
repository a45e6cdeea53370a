/*
 * Edits one number, the thing's `extraTime`, as a draft that starts from the reported value.
 * Turning the wheel changes only the draft, and saving it sends the value through `sendSetting`.
 * The button at the bottom sets the draft to 0 and saves it at once.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n, writeNumber } from '../../../core/texts/I18n'
import { toNumber } from '../../../core/util/outside'
import { useDraft } from '../../../things/changes/Draft'
import { paramsOf } from '../../../things/changes/ofThing'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { sendSetting } from '../../../things/settings/sendSetting'
import { QuietButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { closePage } from '../../../ui/page/leaving'
import { Page } from '../../../ui/page/Page'
import { Wheels } from '../../../ui/pickers/Wheels'

/**
 * The numbers 0 to 60, so that a position on the wheel equals its seconds. The page uses the index
 * as the value in both directions, which a list with gaps would break.
 */
const seconds = Array.from({ length: 61 }, (_, count) => count)
const extraTimeOf = (thing: Thing) =>
  paramsOf(
    thing,
    ['extraTime'],
    ({ protocol }) => ({ extraTime: toNumber(protocol.getReported('extraTime')) }),
    (next) => next,
    { send: (now, params) => sendSetting(now, params, { vibrates: true, isQuiet: true }) },
  )

/** Sets for how many seconds the motor goes on after its end position for "open". */
export default observer(function DeviceFullyOpenExtraTimeScreen(props: ScreenProps<'DeviceFullyOpenExtraTimeScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const draft = useDraft(() => extraTimeOf(thing))
  // The edit comes first because `save` works on the draft. The page closes only if saving
  // succeeded.
  const resetTime = async () => {
    draft.edit({ extraTime: 0 })
    if (await draft.save()) closePage(navigation)
  }
  // The wheel's position is kept within the list: a reported 75 shows as 60, and a negative number
  // as 0. An unchanged position doesn't edit the draft.
  return (
    <Page
      navigation={navigation}
      title={I18n.t('FULLY_OPEN_EXTRA_TIME')}
      draft={draft}
      bottom={<QuietButton name={I18n.t('EXTRA_TIME_RESET')} onPress={() => void resetTime()} />}
    >
      <Group note={I18n.t('EXTRA_TIME_NOTE')}>
        <Wheels
          list={[seconds.map((count) => `${writeNumber(count)} ${I18n.t('INCHING_SETTING_SECOND')}`)]}
          value={[Math.min(Math.max(draft.value.extraTime, 0), seconds.length - 1)]}
          isNeedSetValue
          accessibilityLabel={I18n.t('FULLY_OPEN_EXTRA_TIME')}
          onChange={(_, extraTime) => extraTime !== draft.value.extraTime && draft.edit({ extraTime })}
        />
      </Group>
    </Page>
  )
})
