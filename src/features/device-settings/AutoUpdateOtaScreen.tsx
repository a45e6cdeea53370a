import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { toast } from '../../things/model/askCloud'
import { useCurrentThing } from '../../things/model/useCurrentThing'
import { openSetTime } from '../../things/scenes/pickers/openSetTime'
import { sendSetting } from '../../things/settings/sendSetting'
import { Group } from '../../ui/page/Group'
import { Page, useHeader } from '../../ui/page/Page'
import { Row } from '../../ui/page/Row'

const usualRange = ['02:00', '04:00'] as const

/** Whether the device takes new firmware by itself, and between which times. */
export default observer(function AutoUpdateOtaScreen({ navigation, route }: ScreenProps<'AutoUpdateOtaScreen'>) {
  useHeader(navigation, I18n.t('AUTO_UPDATE'))
  const thing = useCurrentThing(route.params.thing, navigation)
  const { enable = false, range = usualRange } = thing.protocol.autoUpgrade ?? {}
  const send = (change: object, isQuiet = false) =>
    sendSetting(thing, { autoUpgrade: { enable, range, ...change } }, { isQuiet, onSuccess: () => undefined })

  const choose = (place: 0 | 1, title: string) =>
    openSetTime({
      title,
      value: range[place],
      onSubmitTime(text) {
        const next = Object.assign([...range], { [place]: text })
        if (next[0] === next[1]) {
          toast('AUTO_UPDATE_SAME')
          return false
        }
        if (text !== range[place]) void send({ range: next })
        return true
      },
    })
  return (
    <Page>
      <Group note={I18n.t('AUTO_UPDATE_NOTE')}>
        <Row name={I18n.t('AUTO_UPDATE')} on={enable} onToggle={(next) => send({ enable: next }, true)} />
        {enable &&
          ([I18n.t('AUTO_UPDATE_FROM'), I18n.t('AUTO_UPDATE_TO')] as const).map((name, place) => (
            <Row key={name} name={name} value={range[place]} onPress={() => choose(place as 0 | 1, name)} />
          ))}
      </Group>
    </Page>
  )
})
