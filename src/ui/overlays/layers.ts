import { action, observable, observableRef, runInAction } from 'mobx'
import type { ReactNode } from 'react'
import { onBackKey } from './backKey'

/** How long a layer takes to appear and to disappear, in ms. */
export const showDuration = 220
export const hideDuration = 140

export interface LayerOptions {
  /** The animation; without one the layer appears at once. */
  motion?: 'fade' | 'grow' | 'up' | 'down' | 'rise'
  /** The colour that covers what is below the layer. */
  backdrop?: string
  /** A press beside the content and the back key close it; otherwise they do nothing. */
  cancelable?: boolean
  /** For toasts: above all others, but touches, focus and the back key go to what is below. */
  isPassive?: boolean
  /** For the lock of the app and its dialogs, which are above all other layers. */
  isForemost?: boolean
  /** Only shows that something is loading: it doesn't ask the user anything. */
  isBusy?: boolean
  onClosed?(): void
}

let lastKey = 0
let closedDialogs = 0
/**
 * How many dialogs have been closed since the start of the app. `QXTouchableOpacity` accepts a second press at once if
 * one was closed since the first.
 */
export const countClosedDialogs = (): number => closedDialogs

/** Something that is open above the screens, such as a dialog, a menu or a toast. */
export class Layer {
  readonly key = ++lastKey
  @observableRef private accessor content: ReactNode
  /** Closed, but still shown until its animation has ended. */
  @observable accessor isLeaving = false
  /** Hidden together with the page that has opened it, while another page is in front. */
  @observable accessor isCovered = false
  private readonly freeBackKey?: () => void

  constructor(
    content: ReactNode,
    readonly options: LayerOptions,
  ) {
    this.content = content
    if (!options.isPassive) {
      const press = () => void (options.cancelable && this.close())
      this.freeBackKey = onBackKey(press, options.isForemost)
    }
  }

  getContent(): ReactNode {
    return this.content
  }
  @action setContent(content: ReactNode): void {
    this.content = content
  }

  /** Closes the layer. `onClosed` is called at once; the layer is shown until its animation has ended. */
  @action close({ atOnce = !this.options.motion } = {}): void {
    if (atOnce) layers.remove(this)
    if (this.isLeaving) return
    this.isLeaving = true
    if (!this.options.isPassive && !this.options.isBusy) closedDialogs++
    this.freeBackKey?.()
    if (!atOnce) setTimeout(() => runInAction(() => layers.remove(this)), hideDuration)
    this.options.onClosed?.()
  }
}

/** All open layers, in the order in which they were opened. */
export const layers = observable.array<Layer>([], { deep: false })

/** The open layers that keep the user from the page below: not toasts, and not the lock of the app. */
export const findOpenLayers = (): Layer[] =>
  layers.filter(({ options, isCovered }) => !options.isPassive && !options.isForemost && !isCovered)

/** Hides all open layers while another page covers the app. Returns a function that shows them again. */
export function coverLayers(): () => void {
  const covered = findOpenLayers()
  const setCovered = (isCovered: boolean) =>
    runInAction(() => covered.forEach((layer) => (layer.isCovered = isCovered)))
  setCovered(true)
  return () => setCovered(false)
}

/** Layers with a higher number are above the others. */
const getLevel = ({ options }: Layer): number => (options.isForemost ? 2 : +!!options.isPassive)
/** All open layers, from the lowest to the topmost. */
export const stackLayers = (): Layer[] => [...layers].sort((one, other) => getLevel(one) - getLevel(other))

/** Shows something above the screens. `close()` of the result removes it. */
export function openLayer(content: ReactNode, options: LayerOptions = {}): Layer {
  const layer = new Layer(content, options)
  runInAction(() => layers.push(layer))
  return layer
}
