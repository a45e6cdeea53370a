import { act, fireEvent, render, within } from '@testing-library/react'
import type { ComponentType } from 'react'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import type { Params } from '../../../things/templates/template'
import timers from '../module'

const frame = { x: 0, y: 0, width: 390, height: 844 }
const initialMetrics = { frame, insets: { top: 0, bottom: 0, left: 0, right: 0 } }

interface Page {
  name: string
  params: Params
  options: Params
  /** Queries for the content of this page alone. */
  view?: ReturnType<typeof within>
  close?(): void
}
/** For tests: a small navigator with the routes of the module. */
export class Pages {
  private readonly stack: Page[] = []
  private get top(): Page {
    return this.stack.at(-1)!
  }
  /** False once the last page has closed. */
  get isOpen(): boolean {
    return this.stack.length > 0
  }
  get name(): string {
    return this.top.name
  }
  /** The page on top. */
  get view(): NonNullable<Page['view']> {
    return this.top.view!
  }

  async open(name: string, params: Params): Promise<this> {
    this.stack.push({ name, params, options: {} })
    await this.draw(this.top)
    return this
  }
  private async draw(page: Page): Promise<void> {
    const { default: Screen } = (await (timers.screens as Params)[page.name]()) as {
      default: ComponentType<any>
    }
    const route = { key: page.name, name: page.name, params: page.params }
    const close = () => this.stack.pop()!.close!()
    const navigation = {
      navigate: (name: string, params: Params) => void this.stack.push({ name, params: { ...params }, options: {} }),
      goBack: close,
      pop: close,
      isFocused: () => page === this.top,
      setOptions: (options: Params) => (page.options = options),
    }
    const { container, unmount } = render(
      <SafeAreaProvider initialMetrics={initialMetrics}>
        <Screen navigation={navigation} route={route} />
      </SafeAreaProvider>,
    )
    await act(async () => new Promise((done) => setTimeout(done, 20))) // the editor of an action comes later
    Object.assign(page, { view: within(container), close: unmount })
  }

  /** Presses a button, and shows the page that it leads to. */
  async press(name: string | RegExp): Promise<this> {
    const [button] = await this.view.findAllByLabelText(name) // the editor of an action comes later
    return this.act(() => fireEvent.click(button!))
  }
  /** Presses the button at the end of the header, or the arrow at its start. */
  async header(side: 'headerRight' | 'headerLeft' = 'headerRight'): Promise<this> {
    const header = render(this.top.options[side]({}))
    await this.act(() => fireEvent.click(header.container.querySelector('button')!))
    header.unmount()
    return this
  }
  private async act(work: () => void): Promise<this> {
    await act(async () => {
      work()
      await new Promise((done) => setTimeout(done, 20))
    })
    if (this.top && !this.top.view) await this.draw(this.top)
    return this
  }
}
