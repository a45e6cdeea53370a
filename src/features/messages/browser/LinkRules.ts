interface Options {
  uri: string
  alwaysOpenInApp?: boolean
  alwaysOpenWebview?: boolean
  /** Phones that ask about a page's own first load, too. */
  asksFirstLoad: boolean
}

const wantsWebView = /open=(["']?)webview\1/

/** Addresses that name no host mean this build's own pages. */
export const toAddress = (uri: string): string =>
  typeof location !== 'undefined' && URL.canParse(uri, location.origin) ? new URL(uri, location.origin).href : uri

/** Anything else could run a script here, or read a file. */
export const isWebPage = (address: string): boolean => /^https?:/i.test(address)
const mayLeave = (address: string): boolean => /^(https?|mailto|tel):/i.test(address)

/** Read by hand: anybody may write an address, and not every phone's engine takes a lone "%" in it. */
function getParam(address: string, name: string): string | undefined {
  let text = address
  try {
    text = decodeURIComponent(address)
  } catch {
    // it says what it says
  }
  return new RegExp(`[?&]${name}=([^&]*)`).exec(text)?.[1]
}

/** Decides which links stay in the app, and remembers those through which the back key leads back. */
export class LinkRules {
  readonly pages: string[] = []
  private isInApp = false
  private readonly options: Options

  constructor(options: Options) {
    this.options = options
    this.readFlag(options.uri)
  }

  /** `leave`: another app of the phone opens it. `source` is what the app itself has told the view to show. */
  judge(address: string, source = this.options.uri): 'load' | 'leave' | 'ignore' {
    if (isWebPage(address) && this.staysHere(address, source)) return 'load'
    return mayLeave(address) ? 'leave' : 'ignore'
  }

  private staysHere(address: string, source: string): boolean {
    const { alwaysOpenWebview, asksFirstLoad } = this.options
    this.readFlag(address)
    if (asksFirstLoad && address === source) return true
    if (!alwaysOpenWebview && !wantsWebView.test(address)) return this.isInApp
    // iPhones ask again on the way back: the page that the user returns to is there already
    if (this.pages.at(-1) !== address) this.pages.push(address)
    return true
  }

  /** A page passes the flag on to the links that follow it. */
  private readFlag(address: string): void {
    if (this.options.alwaysOpenInApp) this.isInApp = true
    else {
      const value = getParam(address, 'alwaysopeninapp')
      if (value?.includes('true')) this.isInApp = true
      else if (value?.includes('false')) this.isInApp = false
    }
  }
}
