import { observable } from 'mobx'

/** How the app fills a browser window that is wider than a phone. */
export const fullWindow = observable({
  /** True while a video or picture is shown full screen: the app then takes the whole width. */
  isOn: false,
  /** Colour of the window beside the app, if the open page sets one. */
  besideColor: undefined as string | undefined,
})
