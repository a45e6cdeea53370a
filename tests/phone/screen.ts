/** A native view as the toolkit describes it. It never changes: a new version takes its place. */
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
/** All that can be seen, from back to front. */
const flatten = (views: View[]): View[] =>
  views.flatMap((view) => (isHidden(view) ? [] : [view, ...flatten(view.children)]))
const read = (views: View[], between: string) =>
  flatten(views)
    .flatMap(({ props }) => props['text'] ?? [])
    .join(between)

type Direction = 'ltr' | 'rtl'
/** The direction of each list that is turned page by page. */
const readPagers = (views: View[], outer: Direction): Direction[] =>
  views.flatMap((view) => {
    const { direction = outer, pagingEnabled } = view.props
    return isHidden(view) ? [] : [...(pagingEnabled ? [direction] : []), ...readPagers(view.children, direction)]
  })

const holds = (view: View, fits: (part: View) => unknown): boolean =>
  Boolean(fits(view)) || view.children.some((child) => holds(child, fits))
const isPage = ({ type }: View) => type === 'RNSScreen'
const isField = ({ type }: View) => type.includes('TextInput')
const isButton = (view: View) => view.props['onClick'] && !isField(view)
/**
 * Whether the first press in a list only puts the keyboard away. The toolkit keeps this from the phone's views, so it
 * is read from its own props.
 */
const isDeaf = ({ type, target }: View) =>
  type.endsWith('ScrollView') &&
  !(target as { memoizedProps: { keyboardShouldPersistTaps?: string } }).memoizedProps.keyboardShouldPersistTaps
/** The texts of lists beside a text field whose first press would only put the keyboard away. */
const readDeafLists = (views: View[]): string[] =>
  flatten(views)
    .filter((view) => isPage(view) && !view.children.some((child) => holds(child, isPage)) && holds(view, isField))
    .flatMap((page) => flatten([page]).filter((view) => isDeaf(view) && holds(view, isButton)))
    .map((list) => read([list], ' | ').slice(0, 60))

const size = { x: 0, y: 0, width: 390, height: 800 }
const insets = { top: 24, left: 0, right: 0, bottom: 0 }

/** Stands in for the phone's views: keeps them as a tree, and sends what a user does to them. */
export function createScreen(toEngine: (payload: object) => object, direction: Direction) {
  let views: View[] = []
  let onEvent: EventHandler | undefined
  let drawn = 0
  const measured = new WeakSet<object>()
  let isTouched = false
  /** Sends an event of a view. The toolkit draws what a user does before the next touch. */
  function tell({ target }: View, event: string, payload: object): void {
    isTouched = true
    onEvent!(target, event, toEngine(payload))
    isTouched = false
  }

  /** Many views draw their content only when they know how large they are. */
  function measure(): void {
    for (const view of flatten(views)) {
      if (measured.has(view.target)) continue
      measured.add(view.target)
      if (view.type === 'RNCSafeAreaProvider') tell(view, 'topInsetsChange', { insets, frame: size })
      if (view.props['onLayout']) tell(view, 'topLayout', { layout: size })
    }
  }

  const change = (view: View, children: View[], props?: object): View => ({
    ...view,
    children,
    props: { ...view.props, ...props },
  })
  const manager: Record<string, unknown> = {
    createNode: (_tag: number, type: string, _root: number, props: object | null, target: object): View => ({
      type,
      props: { ...props },
      children: [],
      target,
    }),
    cloneNode: (view: View) => change(view, view.children),
    cloneNodeWithNewChildren: (view: View, children: View[] = []) => change(view, children),
    cloneNodeWithNewProps: (view: View, props: object) => change(view, view.children, props),
    cloneNodeWithNewChildrenAndProps: (view: View, ...rest: [View[], object] | [object]) =>
      rest.length === 2 ? change(view, ...rest) : change(view, [], rest[0]),
    appendChild: (parent: View, child: View) => void parent.children.push(child),
    createChildSet: () => [],
    appendChildToSet: (set: View[], child: View) => void set.push(child),
    completeRoot(_root: number, set: View[]) {
      views = set
      drawn++
      setTimeout(measure)
    },
    dispatchCommand(view: View, command: string, [x]: number[]) {
      if (command !== 'scrollTo' || !view.props['pagingEnabled']) return
      setTimeout(() => tell(view, 'topScroll', { contentOffset: { x, y: 0 } }))
    },
    unstable_DefaultEventPriority: 0,
    unstable_DiscreteEventPriority: 1,
    unstable_getCurrentEventPriority: () => Number(isTouched),
    registerEventHandler: (handler: EventHandler) => void (onEvent = handler),
  }

  return {
    /** What the toolkit draws with. Its other orders change no view. */
    manager: new Proxy(manager, { get: (_, name: string) => manager[name] ?? (() => undefined) }),
    tell,
    /** How often the screen was drawn. */
    drawn: () => drawn,
    /** The frontmost view that fits. A view is called by its label, or else by the texts in it. */
    find: (fits: (view: View, name: string) => unknown): View | undefined =>
      flatten(views).findLast((view) => fits(view, view.props['accessibilityLabel'] ?? read([view], ''))),
    /** The view that takes a press on this text: the frontmost and innermost one. */
    findButton: (wanted: string): View | undefined =>
      flatten(views).findLast(
        (view) =>
          view.props['onClick'] &&
          (view.props['accessibilityLabel'] === wanted || flatten([view]).some((part) => read([part], '') === wanted)),
      ),
    readPagers: () => readPagers(views, direction),
    readDeafLists: () => readDeafLists(views),
    read: () => read(views, ' | '),
  }
}
