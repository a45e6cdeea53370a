import { observable } from 'mobx'

export const fullWindow = observable({
  /** While something is shown in full, the app takes the whole window, however wide that is. */
  isOn: false,
  /** Beside the app's column: the colour of a page that has one of its own. */
  besideColor: undefined as string | undefined,
})
