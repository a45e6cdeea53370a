import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { ModeTiles } from '../../../things/kits/appliance/ModeTiles'
import { useWish } from '../../../things/kits/appliance/useWish'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { ArrowUpDown, Timer } from '../../../ui/icons'
import { Page } from '../../../ui/page/Page'
import { QXText } from '../../../ui/text/QXText'
import { ROLLING_DOOR_REMOTE_PROTOCOL } from './protocol'
import { stampedOf } from './stamped'
import { canCall } from './useDoorRemote'

const settings = [
  { kind: 1, tag: 'inchingMode', name: 'DOOR_INCHING', note: 'DOOR_INCHING_NOTE', icon: Timer },
  { kind: 2, tag: 'motorDirection', name: 'DOOR_TURNED', note: 'DOOR_TURNED_NOTE', icon: ArrowUpDown },
] as const

/** How a receiver obeys its keys. It never tells: what was set last is known from the phones. */
export default observer(function AdvancedSettingScreen(props: ScreenProps<'AdvancedSettingScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const { waiting, send } = useWish<number>(thing)
  const { deviceid } = thing
  useEffect(() => {
    for (const { tag } of settings) void stampedOf(thing, tag).refresh()
  }, [deviceid]) // eslint-disable-line react-hooks/exhaustive-deps -- once for each opening
  const tiles = settings.map(({ kind, tag, name, icon }) => {
    const setting = stampedOf<boolean>(thing, tag)
    const isOn = Boolean(setting.known())
    const turn = async () => {
      const door = stateOf(thing, ROLLING_DOOR_REMOTE_PROTOCOL)
      if (!door || !(await canCall(door))) return
      if (await send(kind, door.advanced(kind, Number(!isOn)))) setting.keep(!isOn)
    }
    return { name: I18n.t(name), icon, isOn, busy: waiting === kind, onPress: () => void turn() }
  })
  return (
    <Page navigation={navigation} title={I18n.t('ADVANCED_SETTING')}>
      <ModeTiles several tiles={tiles} />
      {settings.map(({ note }) => (
        <QXText key={note} role="note">
          {I18n.t(note)}
        </QXText>
      ))}
    </Page>
  )
})
