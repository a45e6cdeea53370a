interface Options {
  uri: string
  /** All links open in the app. */
  alwaysOpenInApp?: boolean
  /** All links open in the app, and the back key leads back through them. */
  alwaysOpenWebview?: boolean
  /** iPhones ask about a page's own first load, too. */
  asksFirstLoad: boolean
}

/** Matches addresses that ask to open in the app. Web views report their quotation marks as %22 and %27. */
const wantsWebView = /open=(["']|%22|%27|)webview\1/

/**
 * The full form of an address, as iPhones name it when they ask about the first load. In the browser an address without a
 * host is one of this build's own pages.
 */
export function toAddress(uri: string): string {
  const base = typeof location === 'undefined' ? undefined : location.origin
  return URL.canParse(uri, base) ? new URL(uri, base).href : uri
}

/** Whether the app may load the address. Other kinds could run a script here or read a file. */
export const isWebPage = (address: string): boolean => /^https?:/i.test(address)
/** Whether another app may open the address. */
const mayLeave = (address: string): boolean => /^(https?|mailto|tel):/i.test(address)

/** Reads a parameter of an address. By hand, as some phones throw at a lone "%". */
function getParam(address: string, name: string): string | undefined {
  let text = address
  try {
    text = decodeURIComponent(address)
  } catch {
    // then it is read as it stands
  }
  return new RegExp(`[?&]${name}=([^&]*)`).exec(text)?.[1]
}

/** Decides which links stay in the app, and remembers those through which the back key leads back. */
export class LinkRules {
  /** The pages through which the back key leads back. */
  readonly pages: string[] = []
  /** Whether links open inside the app, as far as their addresses don't say otherwise. */
  private isInApp = false
  private readonly options: Options

  constructor(options: Options) {
    this.options = options
    this.noteOpenInApp(options.uri)
  }

  /**
   * Decides what happens with a link. `leave`: another app of the phone opens it. `source` is the address that the app gave to
   * the web view.
   */
  judge(address: string, source = this.options.uri): 'load' | 'leave' | 'ignore' {
    if (isWebPage(address) && this.opensInApp(address, source)) return 'load'
    return mayLeave(address) ? 'leave' : 'ignore'
  }

  private opensInApp(address: string, source: string): boolean {
    const { alwaysOpenWebview, asksFirstLoad } = this.options
    this.noteOpenInApp(address)
    if (asksFirstLoad && address === source) return true
    if (!alwaysOpenWebview && !wantsWebView.test(address)) return this.isInApp
    // iPhones ask again on the way back: the page that the user returns to is there already
    if (this.pages.at(-1) !== address) this.pages.push(address)
    return true
  }

  /** Notes the parameter `alwaysopeninapp` of an address, which also holds for the links on its page. */
  private noteOpenInApp(address: string): void {
    if (this.options.alwaysOpenInApp) this.isInApp = true
    else {
      const value = getParam(address, 'alwaysopeninapp')
      if (value?.includes('true')) this.isInApp = true
      else if (value?.includes('false')) this.isInApp = false
    }
  }
}
