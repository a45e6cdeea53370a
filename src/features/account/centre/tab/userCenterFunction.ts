/*
 * Builds the list behind the tab: two cards of entries, each with a text, an icon and whether it
 * is shown. Hidden entries stay in the list, and the caller leaves them out. Conditions come from
 * the user's region and forum setting, the phone, the current home, a paired watch, and whether a
 * screen is registered for the route. The ids are the link to openFunction, which holds the action
 * for each.
 */
import { hasRoute } from '../../../../core/registry'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { phone } from '../../../../native/phone'
import { homeStore } from '../../../../things/model/HomeStore'
import { sceneCompanions } from '../../../../things/scenes/sceneCompanions'
import {
  FlaskConical,
  Heart,
  Info,
  LayoutGrid,
  LifeBuoy,
  MessageCircle,
  MessageSquare,
  Share2,
  Users,
  Watch,
} from '../../../../ui/icons'

/** The entries of the tab “Me”, card by card. Called in each render, as they depend on the user. */
export const userCenterFunction = () => [
  [
    { id: 'support', name: I18n.t('SUPPORT'), icon: LifeBuoy, isShown: true },
    {
      id: 'share',
      name: I18n.t('USER_CENTER_SHARE_MANAGEMENT'),
      icon: Share2,
      isShown: hasRoute('ShareManageScreen'),
    },
    {
      id: 'applet',
      name: I18n.t('ORVANE_APPLET'),
      icon: MessageCircle,
      isShown: currentUserStore.userRegion === 'cn',
    },
    {
      id: 'widget',
      name: I18n.t('TODAY_WIDGET'),
      icon: LayoutGrid,
      isShown: !phone.isAndroid && !homeStore.isCurrentHomeMember() && hasRoute('UserCenterWidgetScreen'),
    },
    {
      id: 'community',
      name: I18n.t('USER_CENTER_SCREEN_COMMUNITY_TITLE'),
      icon: Users,
      isShown: !currentUserStore.appForumEnterHide,
    },
    {
      id: 'watch',
      name: 'Watch',
      icon: Watch,
      isShown: sceneCompanions.pairedWatch() && hasRoute('UserCenterWatchIntroduceScreen'),
    },
    { id: 'lab', name: I18n.t('PILOT_FEATURES'), icon: FlaskConical, isShown: true },
  ] as const,
  [
    { id: 'feedback', name: I18n.t('PROBLEM_FEEDBACK'), icon: MessageSquare, isShown: true },
    { id: 'thanks', name: I18n.t('THANKS'), icon: Heart, isShown: true },
    { id: 'about', name: I18n.t('ABOUT_TITLE'), icon: Info, isShown: true },
  ] as const,
]

/**
 * The union of the ids of both cards. “as const” keeps each id as a literal; otherwise this would
 * be just string. As openFunction is a Record over this type, a new entry without an action
 * doesn't compile.
 */
export type FunctionId = ReturnType<typeof userCenterFunction>[number][number]['id']
