/*
 * Lets the user switch automatic updates on and pick the two times that bound them. The screen
 * holds no state of its own: `updatesOf` joins the thing's `autoUpgrade` param with defaults, a
 * check and a sender, and the rows show what `getKnown()` gives. A toggle or a picked time goes
 * back through `change`, which gets a function of the present setting and so leaves its other
 * fields alone.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { paramsOf } from '../../things/changes/ofThing'
import { toast } from '../../ui/toasts/ToastUtil'
import type { Thing } from '../../things/model/Thing'
import { useCurrentThing } from '../../things/model/useCurrentThing'
import { openSetTime } from '../../things/scenes/pickers/openSetTime'
import { quietOptions, sendSetting } from '../../things/settings/sendSetting'
import { Group } from '../../ui/page/Group'
import { Page, useHeader } from '../../ui/page/Page'
import { Row } from '../../ui/page/Row'

/**
 * Stands in only while `autoUpgrade` has no `range`, because the stored fields are spread last: a
 * stored `{ enable: true }` alone shows 02:00 and 04:00.
 */
const defaultRange: readonly [from: string, to: string] = ['02:00', '04:00']
/** The stored setting for a device's automatic updates. */
const updatesOf = (thing: Thing) =>
  paramsOf(
    thing,
    ['autoUpgrade'],
    ({ protocol }) => ({ enable: false, range: defaultRange, ...protocol.autoUpgrade }),
    (autoUpgrade) => ({ autoUpgrade }),
    {
      send: (now, params) => sendSetting(now, params, quietOptions),
      // Only equal ends are refused. A start later than the end, such as 23:00 to 04:00, passes.
      check: ({ range }) => (range[0] === range[1] ? 'AUTO_UPDATE_SAME' : undefined),
    },
  )

/** Sets whether the device installs new firmware by itself, and between which times. */
export default observer(function AutoUpdateOtaScreen({ navigation, route }: ScreenProps<'AutoUpdateOtaScreen'>) {
  useHeader(navigation, I18n.t('AUTO_UPDATE'))
  const thing = useCurrentThing(route.params.thing, navigation)
  const updates = updatesOf(thing)
  const { enable, range } = updates.getKnown()

  const choose = (place: 0 | 1, title: string) =>
    openSetTime({
      title,
      value: range[place],
      onSubmitTime(text) {
        // `1 - place` is the other end: picking a start (0) compares with `range[1]`. The range is
        // read again here, as it may have changed while the picker was open.
        const isSame = text === updates.getKnown().range[1 - place]
        if (isSame) toast('AUTO_UPDATE_SAME')
        else void updates.change((now) => ({ ...now, range: place ? [now.range[0], text] : [text, now.range[1]] }))
        // Tells only whether the times differ. It doesn't wait for `change`, so a failed send has
        // no effect on it.
        return !isSame
      },
    })
  return (
    <Page>
      <Group note={I18n.t('AUTO_UPDATE_NOTE')}>
        <Row
          name={I18n.t('AUTO_UPDATE')}
          on={enable}
          onToggle={(next) => updates.change((now) => ({ ...now, enable: next }))}
        />
        {enable &&
          ([I18n.t('AUTO_UPDATE_FROM'), I18n.t('AUTO_UPDATE_TO')] as const).map((name, place) => (
            <Row key={name} name={name} value={range[place]} onPress={() => choose(place as 0 | 1, name)} />
          ))}
      </Group>
    </Page>
  )
})
