/** A native view as React Native describes it. It never changes: a new version takes its place. */
export interface View {
  type: string
  props: Record<string, any>
  children: View[]
  /** Where its events go; all versions share it. */
  target: object
}
type EventHandler = (target: object, event: string, payload: object) => void

const isHidden = ({ props }: View) =>
  props['display'] === 'none' ||
  props['importantForAccessibility'] === 'no-hide-descendants' ||
  props['accessibilityElementsHidden'] === true
/** Lists all visible views, from back to front. */
const flatten = (views: View[]): View[] =>
  views.flatMap((view) => (isHidden(view) ? [] : [view, ...flatten(view.children)]))
/** Returns the visible texts. */
const readTexts = (views: View[], between: string) =>
  flatten(views)
    .flatMap(({ props }) => props['text'] ?? [])
    .join(between)

type Direction = 'ltr' | 'rtl'
/** Returns the direction of each list that is scrolled page by page. */
const readPagers = (views: View[], outer: Direction): Direction[] =>
  views.flatMap((view) => {
    const { direction = outer, pagingEnabled } = view.props
    return isHidden(view) ? [] : [...(pagingEnabled ? [direction] : []), ...readPagers(view.children, direction)]
  })

/** Whether a view or one within it fits. */
const contains = (view: View, fits: (part: View) => unknown): boolean =>
  Boolean(fits(view)) || view.children.some((child) => contains(child, fits))
const isPage = ({ type }: View) => type === 'RNSScreen'
const isField = ({ type }: View) => type.includes('TextInput')
const isButton = (view: View) => view.props['onClick'] && !isField(view)
/**
 * Whether the first press in a list only closes the keyboard. React Native keeps this from the phone's views, so it
 * is read from its own props.
 */
const losesFirstPress = ({ type, target }: View) =>
  type.endsWith('ScrollView') &&
  !(target as { memoizedProps: { keyboardShouldPersistTaps?: string } }).memoizedProps.keyboardShouldPersistTaps
/** Returns the texts of lists beside a text field in which the first press would only close the keyboard. */
const readUnresponsiveLists = (views: View[]): string[] =>
  flatten(views)
    .filter(
      (view) => isPage(view) && !view.children.some((child) => contains(child, isPage)) && contains(view, isField),
    )
    .flatMap((page) => flatten([page]).filter((view) => losesFirstPress(view) && contains(view, isButton)))
    .map((list) => readTexts([list], ' | ').slice(0, 60))

const size = { x: 0, y: 0, width: 390, height: 800 }
const insets = { top: 24, left: 0, right: 0, bottom: 0 }

/** Stands in for the phone's views: keeps them as a tree, and sends what a user does to them. */
export function createScreen(toEngine: (payload: object) => object, direction: Direction) {
  let views: View[] = []
  let onEvent: EventHandler | undefined
  let renderCount = 0
  const measured = new WeakSet<object>()
  let isTouched = false
  /** Sends an event of a view to the app. It counts as a touch, whose effects React Native renders at once. */
  function sendEvent({ target }: View, event: string, payload: object): void {
    isTouched = true
    onEvent!(target, event, toEngine(payload))
    isTouched = false
  }

  /** Reports sizes to new views, as many render their content only then. */
  function measure(): void {
    for (const view of flatten(views)) {
      if (measured.has(view.target)) continue
      measured.add(view.target)
      if (view.type === 'RNCSafeAreaProvider') sendEvent(view, 'topInsetsChange', { insets, frame: size })
      if (view.props['onLayout']) sendEvent(view, 'topLayout', { layout: size })
    }
  }

  const copyWith = (view: View, children: View[], props?: object): View => ({
    ...view,
    children,
    props: { ...view.props, ...props },
  })
  /** The methods of React Native's own “UI manager”, whose names and order of values are given. */
  const manager: Record<string, unknown> = {
    createNode: (_tag: number, type: string, _root: number, props: object | null, target: object): View => ({
      type,
      props: { ...props },
      children: [],
      target,
    }),
    cloneNode: (view: View) => copyWith(view, view.children),
    cloneNodeWithNewChildren: (view: View, children: View[] = []) => copyWith(view, children),
    cloneNodeWithNewProps: (view: View, props: object) => copyWith(view, view.children, props),
    cloneNodeWithNewChildrenAndProps: (view: View, ...rest: [View[], object] | [object]) =>
      rest.length === 2 ? copyWith(view, ...rest) : copyWith(view, [], rest[0]),
    appendChild: (parent: View, child: View) => void parent.children.push(child),
    createChildSet: () => [],
    appendChildToSet: (set: View[], child: View) => void set.push(child),
    completeRoot(_root: number, set: View[]) {
      views = set
      renderCount++
      setTimeout(measure)
    },
    dispatchCommand(view: View, command: string, [x]: number[]) {
      if (command !== 'scrollTo' || !view.props['pagingEnabled']) return
      setTimeout(() => sendEvent(view, 'topScroll', { contentOffset: { x, y: 0 } }))
    },
    unstable_DefaultEventPriority: 0,
    unstable_DiscreteEventPriority: 1,
    unstable_getCurrentEventPriority: () => Number(isTouched),
    registerEventHandler: (handler: EventHandler) => void (onEvent = handler),
  }

  return {
    /** The functions with which React Native creates and changes views. Those that are missing here change none. */
    manager: new Proxy(manager, { get: (_, name: string) => manager[name] ?? (() => undefined) }),
    sendEvent,
    /** How often the screen was rendered. */
    getRenderCount: () => renderCount,
    /** The frontmost view that fits. A view is called by its label, or else by the texts in it. */
    find: (fits: (view: View, name: string) => unknown): View | undefined =>
      flatten(views).findLast((view) => fits(view, view.props['accessibilityLabel'] ?? readTexts([view], ''))),
    /** The view that takes a press on this text: the frontmost and innermost one. */
    findButton: (wanted: string): View | undefined =>
      flatten(views).findLast(
        (view) =>
          view.props['onClick'] &&
          (view.props['accessibilityLabel'] === wanted ||
            flatten([view]).some((part) => readTexts([part], '') === wanted)),
      ),
    readPagers: () => readPagers(views, direction),
    readUnresponsiveLists: () => readUnresponsiveLists(views),
    /** All visible texts. */
    read: () => readTexts(views, ' | '),
  }
}
