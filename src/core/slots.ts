import type { ComponentType } from 'react'
import type { Picture } from '../ui/touch/QXImage'
import type { Load, ScreenNavigation } from './module'
import type { TextKey } from './texts/I18n'

/** Work that a module does for each signed-in user, after the sign-in and at every start with a stored one. */
export interface AfterSignInTask {
  /** Sets when the task runs: see `afterSignInOrder`. */
  name: AfterSignInName
  /** Whether `do` is to run. */
  check(): boolean | Promise<boolean>
  do(): unknown
}

/** The tasks run one after the other in this order. Names without a task are skipped. */
export const afterSignInOrder = [
  'signedInIntent', // opens the link or notice with which the user started the app; first, as the others wait for the cloud
  'RecordCountryLang', // writes the app's language and the phone's time zone into the user's profile
  'DirectionalPush', // loads the cloud's short notices for this user, such as offers
  'mdnsListener', // notices devices on the local network that lose their power
  'GetUserMessage', // reads the user's profile, which another phone may have changed
  'appGroup', // lets the iPhone's widget, watch and voice commands act for the user
  'UploadListItemType', // reports whether the home shows its devices as a list or as cards
  'deviceSupport', // has no task
  'lastMessageTime', // loads the messages, and until when the user has seen them
  'matterStores', // connects to Matter devices
  'smartCentre', // loads which device types the smart centre's modules support
  'configuration', // loads the lists of device types
] as const
export type AfterSignInName = (typeof afterSignInOrder)[number]

/** What a module deletes at a sign-out (`logout`), or when all data of the app are deleted (`clear`). */
export interface SignOutStep {
  name: string
  logout?(): unknown
  clear?(): unknown
  /** Storage keys that `clear` must not delete, as they are needed to finish the sign-out at the cloud. */
  keeps?: readonly string[]
}

/** Handles a tap on an Android home-screen widget, for which the app runs without screens. */
export type WidgetTask = (data: { action?: string }) => unknown

/** A page that lies over the whole app, such as the one for setting up a home-screen widget. */
export interface RootScreen {
  route: string
  load: Load<ComponentType<any>>
}

/** A link from outside that opens something here. */
export interface LinkHandler {
  /** Whether this handler opens the link. The first handler that says yes gets it. */
  takes(link: ParsedLink): boolean
  /** True for links that wait until a user has signed in. */
  needsUser: boolean
  open(link: ParsedLink): unknown
}
export interface ParsedLink {
  pathname: string
  query: Record<string, string>
  /** The text of an NFC tag that was held to the phone. Links don't have it, as a tag acts without asking the user. */
  tag?: string
}

/** A way to get help, on the pages where people look for one. */
export interface HelpEntry {
  /** "support": everywhere that a user gets help. "questions": after the questions that others have had. */
  page: 'support' | 'questions'
  icon: Picture
  name: TextKey
  description: TextKey
  /** Looks for news, such as unread answers. Called when the page comes to the front. */
  refresh?(): unknown
  /** Whether the entry shows a red dot. May be observed. */
  hasNews?(): boolean
  open(navigation: ScreenNavigation): unknown
}

declare module './module' {
  interface Slots {
    helpEntries: HelpEntry
    afterSignIn: AfterSignInTask
    signOut: SignOutStep
    links: LinkHandler
    widgetTasks: WidgetTask
    rootScreens: RootScreen
  }
}
