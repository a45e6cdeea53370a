import { observer } from 'mobx-react-lite'
import { useRef } from 'react'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { GA_eventTrackClick } from '../../../connectivity/statistics/GAEventUtil'
import type { ScreenProps } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n } from '../../../core/texts/I18n'
import { type Home, homeStore, ownHome } from '../../../things/model/HomeStore'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { ChevronRight, CircleUserRound, UserPlus } from '../../../ui/icons'
import type { SwipeRowHandle } from '../../../ui/rows/SwipeRow'
import { QXTouchableItem } from '../../../ui/touch/QXTouchableItem'
import { ask } from './busy'
import { deleteHome, leaveHome, type Member, removeMember } from './homeActions'
import { Card, Page, useHeader, WideButton } from './layout'
import { MemberRow } from './MemberRow'

const mostMembers = 50

const getAdministrator = ({ familyType, sharedBy }: Home): string => {
  const owner = (familyType === ownHome ? currentUserStore : (sharedBy ?? {})) as Record<string, string | undefined>
  return owner['nickname'] || owner['phoneNumber'] || owner['email'] || owner['wxNickname'] || ''
}

function invite(navigation: ScreenProps['navigation'], home: Home): void {
  GA_eventTrackClick('HomeShareClickShareButton')
  if (currentUserStore.isAnonyMousLogin && hasRoute('PerfectUserInfoIntroduceScreen'))
    return navigation.push('PerfectUserInfoIntroduceScreen')
  if ((home.members?.length ?? 0) < mostMembers) return navigation.push('HomeChooseRoleScreen')
  DialogUtil.createWarnDialog({
    desc: I18n.t('REACHED_THE_SHARING_LIMIT_FOR_HOME_SHARE'),
    confirmText: I18n.t('CONFIRM'),
  })
}

/** One home: its name, its rooms, its people, and the way out of it. */
export default observer(function HomeEditScreen({ navigation }: ScreenProps<'HomeEditScreen'>) {
  const home = homeStore.tmpHome
  useHeader(navigation, home?.name ?? '')
  const open = useRef<SwipeRowHandle>(null)
  if (!home) return null
  const isOwner = home.familyType === ownHome
  const arrow = isOwner && { rightImage: ChevronRight, rightImageProps: { needRTL: true } }

  const rename = () =>
    navigation.push('EditNameScreen', {
      defaultValue: home.name,
      navOptions: {
        centerText: I18n.t('HOME_NAME'),
        onRightComponentPress: async ({ value }: { value: string }) => {
          const name = value.trim()
          if (!(await ask(() => HomeHttp.httpRenameHome({ id: home.id, name })))) return
          await homeStore.updateHome({ ...home, name })
          navigation.goBack()
        },
      },
    })

  const member = (one: Member) => (
    <MemberRow
      key={one['apikey']}
      member={one}
      isOwner={isOwner}
      onPress={() => navigation.push('HomeShareManagerScreen', { apikey: one['apikey'] })}
      onRemove={() => void removeMember(home, one).then(() => open.current?.animHide())}
      onOpen={(row) => {
        open.current?.animHide()
        open.current = row
      }}
    />
  )

  return (
    <Page
      bottom={
        isOwner ? (
          <WideButton danger name={I18n.t('HOME_DELETE')} onPress={() => void deleteHome(navigation, home)} />
        ) : (
          <WideButton danger name={I18n.t('LEAVE_HOME')} onPress={() => leaveHome(navigation, home)} />
        )
      }
    >
      {isOwner && (
        <Card>
          <QXTouchableItem name={I18n.t('HOME_NAME')} value={home.name} {...arrow} onPress={rename} />
          <QXTouchableItem
            name={I18n.t('HOME_ROOMS')}
            value={home.roomList?.length ?? 0}
            {...arrow}
            onPress={() => navigation.push('RoomManageScreen')}
          />
        </Card>
      )}
      <Card title={I18n.t('HOME_PEOPLE')}>
        <QXTouchableItem leftImage={CircleUserRound} name={getAdministrator(home)} value={I18n.t('HOME_ADMIN')} />
        {home.members?.map(member)}
        {isOwner && (
          <QXTouchableItem
            leftImage={UserPlus}
            name={I18n.t('INVITE_HOME_MEMBER')}
            onPress={() => invite(navigation, home)}
          />
        )}
      </Card>
    </Page>
  )
})
