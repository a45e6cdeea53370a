import { observer } from 'mobx-react-lite'
import type { FunctionComponent } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { mayChangeHome } from '../../../things/model/homeRights'
import type { Home, Room } from '../../../things/model/HomeStore'
import { House, Sofa } from '../../../ui/icons'
import { Page, useHeader } from '../../../ui/page/Page'
import { EmptyState } from '../../../ui/small/EmptyState'
import { findHome, getRooms } from '../../../things/model/homes'

type Params = { homeId?: string; roomId?: string } | undefined

/** The home that a page works on. Pages keep its id alone: the record is another one after each load. */
export const useEditedHome = (params: Params): Home | undefined => findHome(params?.homeId)

interface GoneProps extends Pick<ScreenProps, 'navigation'> {
  isRoom?: boolean
  /** The home exists, but this page is for its owner alone. */
  isRefused?: boolean
}
/** Shown in place of a home or room that another phone has deleted while its page was open. */
function Gone({ navigation, isRoom, isRefused }: GoneProps) {
  useHeader(navigation, '')
  return (
    <Page>
      <EmptyState
        icon={isRoom ? Sofa : House}
        title={I18n.t(isRefused ? 'ONLY_HOST_OPERATE' : isRoom ? 'ROOM_GONE' : 'ERROR_HOME_GONE')}
        buttonText={I18n.t('BACK')}
        onPress={() => navigation.goBack()}
      />
    </Page>
  )
}

type Props<R> = Pick<ScreenProps, 'navigation'> & { route: ScreenProps<R>['route'] }

/** Creates a page of one home, which is shown as long as there is this home. */
export function homeScreen<R>(Screen: FunctionComponent<Props<R> & { home: Home }>) {
  const Drawn = observer(Screen)
  return observer(function HomeScreen(props: Props<R>) {
    const home = useEditedHome(props.route.params as Params)
    return home ? <Drawn {...props} home={home} /> : <Gone navigation={props.navigation} />
  })
}

/** Creates a page of one home that only its owner may use. */
export function ownersScreen<R>(Screen: FunctionComponent<Props<R> & { home: Home }>) {
  const Drawn = observer(Screen)
  return homeScreen<R>((props) => (mayChangeHome(props.home.id) ? <Drawn {...props} /> : <Gone {...props} isRefused />))
}

/** Creates a page of one room, for the home's owner. */
export function roomScreen<R>(Screen: FunctionComponent<Props<R> & { home: Home; room: Room }>) {
  const Drawn = observer(Screen)
  return ownersScreen<R>((props) => {
    const room = getRooms(props.home).find(({ id }) => id === (props.route.params as Params)!.roomId)
    return room ? <Drawn {...props} room={room} /> : <Gone isRoom navigation={props.navigation} />
  })
}
