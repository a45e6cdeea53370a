import { hostMemory, type WidgetKind } from '../../../src/native/standIns/widgetHost'
import type { WidgetTask } from '../../../src/native/widgets'
import type { PanelState } from '../commands'
import { patch } from '../patch'
import { getScheme, type Phone } from '../phone'
import { make, type Run } from '../section'
import { drawContent, type WidgetContext, type PlacedWidget } from './drawWidget'
import { drawToday, type TodayWidget } from './drawToday'
import { drawIcon, drawMark } from './icons'
import { awaitTask, type ProgramName, Programs } from './programs'
import { type Say, getTexts } from './words'

/** The system's name for each kind of widget. */
const kinds = {
  single: 'SINGLE_APP_WIDGET',
  device: 'DEVICE_WIDGET',
  remote: 'REMOTE_WIDGET',
  scene: 'SCENE_WIDGET',
  status: 'STATUS_WIDGET',
} as const satisfies Record<WidgetKind, string>
/** Where the browser stores the widgets on the page, and the last id that a widget got. */
const widgetsKey = 'phone.widgets'
const lastIdKey = 'phone.lastWidget'

/** The phone's home page. It stores the widgets and passes touches on to the app's programs. */
export class HomePage {
  private readonly root = make('section', { className: 'home', hidden: true, label: 'Home page' })
  /** The widgets on the page. */
  private placed: PlacedWidget[] = JSON.parse(localStorage.getItem(widgetsKey) ?? '[]')
  /** The sheet that lies over the page. */
  private sheet?: 'add' | 'edit'
  /** Widgets whose page in the app is still to be opened. */
  private pending: PlacedWidget[] = []
  /** The name of the task with which the open app serves widgets. */
  private appTask?: Promise<string>
  readonly programs: Programs
  /** What an iPhone shows in place of the widgets that are placed on Android. */
  private today?: TodayWidget

  constructor(
    private readonly phone: Phone,
    private readonly run: Run,
  ) {
    this.programs = new Programs(
      () => phone.address,
      () => void run('state'),
    )
    const button = make('button', {
      className: 'homekey',
      label: 'Home',
      title: 'Home page',
      onclick: () => this.show(),
    })
    phone.root.append(this.root, button)
    phone.onStart = () => this.onAppStart()
    this.onAppStart()
    addEventListener('storage', ({ key }) => {
      if (key === hostMemory.getName('finished')) this.onWidgetPageEnd()
      this.draw()
    })
    addEventListener('message', ({ source, data }: MessageEvent<{ exitApp?: true } | null>) => {
      if (data?.exitApp && source === phone.frame.contentWindow) this.endApp()
    })
  }

  get isShown(): boolean {
    return !this.root.hidden
  }
  private get isAppOpen(): boolean {
    return !this.phone.isClosed
  }

  /** Only Android phones have these widgets. */
  private get hasWidgets(): boolean {
    return this.phone.os === 'android'
  }

  /** Shows the home page. The app goes into the background. */
  show(): void {
    if (this.isShown) return
    this.root.hidden = false
    this.sheet = undefined
    this.setAppVisible(false)
    this.draw()
    const kindsHere = new Set(this.hasWidgets ? this.placed.map((one) => one.kind) : [])
    for (const kind of kindsHere) void this.runTask(kind, 'UPDATE', {})
  }
  /** Brings the app back to the front, or starts it. */
  openApp(): void {
    this.root.hidden = true
    if (this.isAppOpen) return this.setAppVisible(true)
    this.phone.restart()
  }
  /** Closes the app and shows the home page. */
  endApp(): void {
    this.phone.close()
    this.appTask = undefined
    this.show()
  }
  private onAppStart(): void {
    this.programs.end('app')
    this.appTask = awaitTask(() => this.phone.frame.contentWindow)
    this.root.hidden = true
  }
  /** Tells the app whether it is in front; a frame doesn't notice by itself. */
  private setAppVisible(isVisible: boolean): void {
    const page = this.phone.frame.contentDocument
    if (!page || !this.isAppOpen) return
    const visibilityState = isVisible ? 'visible' : 'hidden'
    Object.defineProperty(page, 'visibilityState', { configurable: true, get: () => visibilityState })
    page.dispatchEvent(new Event('visibilitychange'))
  }
  /** Tells the app that it is in front again, as after a look at the phone's settings. */
  returnToApp(): void {
    if (!this.isShown) this.setAppVisible(true)
  }

  /** Hands a widget's task to the program that serves widgets of this kind. */
  private runTask(
    kind: WidgetKind,
    word: 'CREATE' | 'CLICK' | 'UPDATE' | 'DELETE',
    task: Partial<WidgetTask>,
  ): unknown {
    const action = word === 'UPDATE' && kind === 'single' ? 'ACTION_UPDATE_APP_WIDGET' : `ACTION_${word}_${kinds[kind]}`
    const data = { ...task, action }
    if (kind !== 'single') return this.programs.run(kind satisfies ProgramName, data)
    if (!this.isAppOpen) return this.programs.run('app', data)
    return this.appTask?.then((name) =>
      this.phone.frame.contentWindow?.postMessage({ task: name, data }, location.origin),
    )
  }
  /** Opens the app's page for a widget. */
  private openInApp(task: WidgetTask): void {
    this.openApp()
    hostMemory.set('opening', task)
  }

  /** Adds a widget, and opens its page in the app. */
  private add(kind: WidgetKind): void {
    const id = String(1 + Number(localStorage.getItem(lastIdKey) ?? 100)) // no id is used twice
    localStorage.setItem(lastIdKey, id)
    this.pending.push({ id, kind })
    this.sheet = undefined
    const task = { action: `ACTION_CREATE_${kinds[kind]}`, appWidgetId: Number(id) }
    if (kind !== 'single') void this.runTask(kind, 'CREATE', task)
    this.openInApp(task)
  }
  /** Handles the end of a widget's page in the app. The widget stays if the app has returned its id. */
  private onWidgetPageEnd(): void {
    const { kind, value } = hostMemory.get('finished') ?? {}
    const ended = this.pending.findLast((one) => one.kind === kind && ['0', one.id].includes(value!))
    if (!ended) return
    this.pending = this.pending.filter((one) => one !== ended)
    if (value === ended.id) this.store([...this.placed, ended])
  }
  /** Takes a widget off the page, and informs the program that serves it. */
  private remove({ id, kind }: PlacedWidget): void {
    this.store(this.placed.filter((one) => one.id !== id))
    if (kind !== 'single') void this.runTask(kind, 'DELETE', { appWidgetIds: [Number(id)] })
    this.draw()
  }
  /** Changes which widgets are on the page, also for its next start. */
  private store(placed: PlacedWidget[]): void {
    this.placed = placed
    localStorage.setItem(widgetsKey, JSON.stringify(placed))
  }

  /** Creates a handler that opens a sheet, or closes it. */
  private readonly showsSheet = (sheet?: 'add' | 'edit') => () => {
    this.sheet = sheet
    this.draw()
  }
  private drawWidget(placed: PlacedWidget, say: Say): HTMLElement {
    const { id, kind } = placed
    const context: WidgetContext = {
      say,
      touch: (task) => void this.runTask(kind, 'CLICK', { ...task, appWidgetId: Number(id) }),
      open: (deviceid) => this.openInApp({ action: 'ACTION_OPEN_DEVICE', deviceid }),
    }
    const payload = hostMemory.get('payloads')?.[kind]
    const content = make('div', { className: 'content' }, ...drawContent(placed, payload, context))
    const widget = make('article', { className: `widget is-${kind}`, label: `${say(kind)} ${id}` }, content)
    if (this.sheet !== 'edit') return widget
    content.inert = true
    widget.append(
      make(
        'button',
        { className: 'remove', label: say('remove'), onclick: () => this.remove(placed) },
        drawIcon('minus'),
      ),
    )
    return widget
  }
  private drawFooter(say: Say): HTMLElement {
    const isEditing = this.sheet === 'edit'
    const edit = { className: 'plain', onclick: this.showsSheet(isEditing ? undefined : 'edit') }
    const add = { className: 'round', label: say('add'), onclick: this.showsSheet('add') }
    const app = { className: 'app', label: say('app'), onclick: () => this.openApp() }
    return make(
      'footer',
      {},
      this.hasWidgets ? make('button', edit, say(isEditing ? 'done' : 'edit')) : make('span'),
      make('button', app, drawMark()),
      this.hasWidgets && make('button', add, drawIcon('plus')),
    )
  }
  private drawSheet(say: Say): HTMLElement {
    const choices = (Object.keys(kinds) as WidgetKind[]).map((kind) =>
      make('button', { onclick: () => this.add(kind) }, say(kind)),
    )
    const cancel = make('button', { className: 'plain', onclick: this.showsSheet() }, say('cancel'))
    return make('div', { className: 'sheet', role: 'dialog', label: say('add') }, ...choices, cancel)
  }

  /** Draws the page again after a change of the world. */
  update({ companions }: PanelState): void {
    this.today = companions[this.phone.host]?.todayWidget
    this.draw()
  }
  /** Draws the page again, while it is shown. */
  draw(): void {
    if (!this.isShown) return
    const { root, phone } = this
    const say = getTexts(phone.language)
    root.dir = phone.language === 'ar' ? 'rtl' : 'ltr'
    root.dataset['scheme'] = getScheme()
    const time = new Date().toLocaleTimeString(phone.language, { hour: '2-digit', minute: '2-digit' })
    const touch = (id: string) => this.run('touchCompanion', { host: phone.host, client: 'todayWidget', id })
    const widgets = this.hasWidgets
      ? this.placed.map((one) => this.drawWidget(one, say))
      : [drawToday(this.today, say, touch)]
    const empty = make('p', { className: 'empty' }, say('nothing'))
    patch(root, [
      make('time', {}, time),
      make('div', { className: 'widgets' }, ...(widgets.length ? widgets : [empty])),
      this.drawFooter(say),
      ...(this.sheet === 'add' ? [this.drawSheet(say)] : []),
    ])
  }
}
