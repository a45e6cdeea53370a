/*
 * Shows one home by its rights: an owner gets the name, the rooms, member rows that open and
 * swipe, and deletion, while others can read the people and leave. The page changes nothing itself
 * but hands each act to a function or another screen. Names go through `openHomeName`, which
 * writes to the cloud first and to the local home after that. Because the name page stays open
 * while homes may be read again, it looks the home up by id instead of trusting the one it was
 * opened with.
 */
import { useEffect, useRef } from 'react'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useFresh } from '../../../things/changes/useFresh'
import { readHomes } from '../../../things/model/homepage'
import { mayChangeHome } from '../../../things/model/homeRights'
import { getHomeOwner, type Home } from '../../../things/model/HomeStore'
import { loadHangingNames } from '../../../things/scenes/hangingScenes'
import { NewFace } from '../../../things/sharing/Face'
import { inviteTo } from '../../../things/sharing/inviteTo'
import { PersonRow } from '../../../things/sharing/PersonRow'
import { DangerButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import type { SwipeRowHandle } from '../../../ui/rows/SwipeRow'
import { ask } from '../../../things/model/askCloud'
import { homeScreen } from '../shared/homeScreen'
import { changeHome, findHome } from '../../../things/model/homes'
import { maxHomeNameLength } from '../../../things/model/names'
import { deleteHome, leaveHome } from './homeActions'
import { type Member, removeMember } from './members'

/**
 * Takes the id and the name out of the home at the time of the press; the name becomes the text
 * that the edit page starts with.
 */
function openHomeName(navigation: ScreenNavigation, { id, name: defaultValue }: Home): void {
  const save = async ({ value }: { value: string }) => {
    const name = value.trim()
    // On a refusal the edit page stays open with the typed name, and the local home keeps its old
    // one.
    if (!(await ask(() => HomeHttp.httpRenameHome({ id, name })))) return
    await changeHome(id, () => ({ name }))
    navigation.goBack()
  }
  const navOptions = { centerText: I18n.t('HOME_NAME'), onRightComponentPress: save }
  // Compares with the name in the store now, not with `defaultValue`, so it turns true once
  // `changeHome` has run. A home that is gone has no name, so no value counts as kept.
  const isKept = (value: string) => findHome(id)?.name === value
  navigation.push('EditNameScreen', { defaultValue, maxLength: maxHomeNameLength, isKept, navOptions })
}

/** A home's name, rooms and people, and the button that deletes or leaves it. */
export default homeScreen<'HomeEditScreen'>(function HomeEditScreen({ navigation, home }) {
  useHeader(navigation, home.name)
  useFresh(readHomes)
  // The row swiped open last. It is a ref because a change of it needs no new rendering.
  const open = useRef<SwipeRowHandle>(null)
  const isOwner = mayChangeHome(home.id)
  // `void` makes the effect return undefined; React would take another result for a cleanup
  // function.
  useEffect(() => void (isOwner || loadHangingNames()), [isOwner]) // for the question before leaving

  const renderMember = (one: Member) => (
    <PersonRow
      key={one['apikey']}
      person={one}
      endless={I18n.t('MEMBER_FOR_SHARE')}
      {...(isOwner && {
        onPress: () => navigation.push('HomeShareManagerScreen', { homeId: home.id, apikey: one['apikey'] }),
        // Closes the swiped row whatever the answer was, so also when the member stays.
        onRemove: () => void removeMember(home.id, one).then(() => open.current?.animHide()),
      })}
      onOpen={(row) => {
        // The earlier row has to close before the ref moves on to the new one, otherwise nothing
        // would still point to it.
        open.current?.animHide()
        open.current = row
      }}
    />
  )
  return (
    <Page
      bottom={
        isOwner ? (
          <DangerButton name={I18n.t('HOME_DELETE')} onPress={() => void deleteHome(navigation, home)} />
        ) : (
          <DangerButton name={I18n.t('LEAVE_HOME')} onPress={() => leaveHome(navigation, home)} />
        )
      }
    >
      {isOwner && (
        <Group>
          <Row name={I18n.t('HOME_NAME')} value={home.name} onPress={() => openHomeName(navigation, home)} />
          <Row
            name={I18n.t('HOME_ROOMS')}
            value={home.roomList?.length ?? 0}
            onPress={() => navigation.push('RoomManageScreen', { homeId: home.id })}
          />
        </Group>
      )}
      <Group title={I18n.t('HOME_PEOPLE')}>
        <PersonRow
          person={{ comment: getHomeOwner(home) || (isOwner ? I18n.t('HISTORY_YOU') : '') }}
          endless={I18n.t('HOME_ADMIN')}
        />
        {home.members?.map(renderMember)}
        {isOwner && (
          <Row face={<NewFace />} name={I18n.t('INVITE_HOME_MEMBER')} onPress={() => inviteTo(navigation, home)} />
        )}
      </Group>
    </Page>
  )
})
