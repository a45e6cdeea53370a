import { observer } from 'mobx-react-lite'
import { type ReactNode, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { homeStore } from '../../../things/model/HomeStore'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { useUnsaved } from '../../../ui/page/leaving'
import { Page } from '../../../ui/page/Page'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { QXText } from '../../../ui/text/QXText'
import { Chips } from '../../../ui/touch/Chips'
import { DrawnTick } from './DrawnTick'
import { getOtherHomes, getShownHome, type Place, tapHome, tapRoom } from './place'
import { RoomChoice } from './RoomChoice'
import type { Start } from './useStart'

/** Which fields the user has changed. Only these are saved, as another phone may have changed the others. */
export interface Changed {
  name: boolean
  place: boolean
}
interface Props {
  start: Start
  /** Lets the page ask by itself when the user goes back, and only if something was changed. */
  navigation?: ScreenNavigation
  /** Devices of this type can't move to another home. */
  staysInHome?: boolean
  /** The device is in the account already, which the page shows. */
  isAdded?: boolean
  /** Shown below the name. */
  children?: ReactNode
  onFinish(name: string, place: Place, changed: Changed): Promise<unknown>
}

/** Asks for the new device's name, home and room. */
export default observer(function FinishPage({ start, navigation, staysInHome, isAdded, ...props }: Props) {
  const styles = finishStyles.use()
  const [typed, setName] = useState<string>()
  const [chosen, setPlace] = useState<Place>()
  const name = typed ?? start.name
  const place = chosen ?? start.place
  const [busy, setBusy] = useState(false)
  const home = homeStore.currentHome
  const others = staysInHome || start.isBehindHub ? [] : getOtherHomes()
  const shown = getShownHome(place)
  const isMoved = place.home !== start.place.home || place.room !== start.place.room
  const isChanged = !busy && (name !== start.name || isMoved) // what is being saved isn't lost
  useUnsaved(isChanged)
  const finish = async () => {
    setBusy(true)
    await props
      .onFinish(name, place, { name: name !== start.name || start.isNameless, place: isMoved })
      .finally(() => setBusy(false))
  }
  /** Reads the place anew, as the user may have changed it while a new room was being created. */
  const chooseRoom = (familyid?: string) => (id: string) => setPlace((now) => tapRoom(now ?? start.place, id, familyid))
  const belongs = I18n.t('DEVICE_BELONG_ROOM')
  const roomsTitle = others.length
    ? `${I18n.t('MY_CURRENT_HOME_IS').replace('%string', () => home.name)} · ${belongs}`
    : belongs
  return (
    <View style={styles.page}>
      <Page
        {...(navigation && { navigation, title: I18n.t('ADD_DEVICE'), isChanged })}
        bottom={<MainButton name={I18n.t('FINISH_ADD')} busy={busy} onPress={finish} />}
      >
        {isAdded && (
          <View style={styles.head}>
            <DrawnTick size={HorizontalSize(140)} />
            <QXText role="title" accessibilityRole="header">
              {I18n.t('PAIR_SUCCESS')}
            </QXText>
          </View>
        )}
        <Group>
          <QXTextInput
            leftText={I18n.t('NAME')}
            value={name}
            onChangeText={setName}
            selectTextOnFocus
            returnKeyType="done"
          />
          {props.children}
        </Group>
        <RoomChoice title={roomsTitle} home={home} chosen={place.room} onPress={chooseRoom()} />
        {others.length > 0 && (
          <>
            <Chips
              title={I18n.t('CHOOSE_ANOTHER_HOME')}
              items={others}
              chosen={place.home}
              onPress={(id) => setPlace(tapHome(place, id))}
            />
            {shown && (place.home || !!shown.roomList?.length) && (
              <RoomChoice
                title={`${shown.name} · ${belongs}`}
                home={shown}
                chosen={place.room}
                onPress={chooseRoom(shown.id)}
              />
            )}
          </>
        )}
      </Page>
    </View>
  )
})

const finishStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.appBackgroundColor },
  head: { alignItems: 'center', gap: VerticalSize(16), paddingTop: VerticalSize(20) },
}))
