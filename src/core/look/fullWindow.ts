import { observable } from 'mobx'

/** While something is shown in full, the app takes the whole window, however wide that is. */
export const fullWindow = observable({ isOn: false })
