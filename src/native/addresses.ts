// `URL` and `URLSearchParams` as browsers have them; React Native's own are incomplete, and read many addresses otherwise.
// Left out: hosts in other letters get no "xn--", and numbers with fewer than three dots stay as they are.

/** Replaces characters that can't be encoded: lone surrogates. */
const replaceLoneSurrogates = (text: unknown): string => String(text).replace(/[\ud800-\udfff]/gu, '\ufffd')

/** Decodes letter by letter, so that one broken letter doesn't spoil the others. */
const decode = (text: string): string =>
  text.replace(/%[0-7][\da-f]|%[\da-f]{2}(%[89ab][\da-f])*/gi, (letter) => {
    try {
      return decodeURIComponent(letter)
    } catch {
      return '\ufffd'
    }
  })

const toHex = (sign: string): string => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`
const encode = (text: string): string => encodeURIComponent(text).replace(/[!'()~]/g, toHex)
const encodeValue = (text: string): string => encode(text).replaceAll('%20', '+')

type Pair = [name: string, value: string]

/** The names and values of a query: a text, an object or a list of pairs. */
function readPairs(from: unknown): Pair[] {
  if (typeof from === 'object' && from !== null) {
    const pairs = Symbol.iterator in from ? [...(from as Iterable<Pair>)] : Object.entries(from)
    return pairs.map(([name, value]) => [replaceLoneSurrogates(name), replaceLoneSurrogates(value)])
  }
  const parts = replaceLoneSurrogates(from ?? '')
    .replace(/^\?/, '')
    .split('&')
  return parts.filter(Boolean).map((part) => {
    const [, name, value] = /^([^=]*)=?([^]*)/.exec(part.replaceAll('+', ' '))!
    return [decode(name!), decode(value!)]
  })
}

/** `URLSearchParams` for phones. */
export class AddressQuery {
  private pairs: Pair[]
  constructor(
    from?: unknown,
    private readonly onChange?: (text: string) => void,
  ) {
    this.pairs = readPairs(from)
  }
  /** Replaces the pairs, and reports the new query to the address that it belongs to. */
  private change(pairs: Pair[]): void {
    this.pairs = pairs
    this.onChange?.(String(this))
  }
  /** All pairs but those of this name. */
  private readonly others = (name: string) => this.pairs.filter(([own]) => own !== String(name))

  get size(): number {
    return this.pairs.length
  }
  getAll(name: string): string[] {
    return this.pairs.flatMap(([own, value]) => (own === String(name) ? [value] : []))
  }
  get(name: string): string | null {
    return this.getAll(name)[0] ?? null
  }
  has(name: string): boolean {
    return this.getAll(name).length > 0
  }
  append(name: string, value: unknown): void {
    this.change([...this.pairs, [replaceLoneSurrogates(name), replaceLoneSurrogates(value)]])
  }
  delete(name: string): void {
    this.change(this.others(name))
  }
  /** Sets the first value of this name, and deletes any others. */
  set(name: string, value: unknown): void {
    const place = this.pairs.findIndex(([own]) => own === String(name))
    const next = this.others(name)
    next.splice(place < 0 ? next.length : place, 0, [replaceLoneSurrogates(name), replaceLoneSurrogates(value)])
    this.change(next)
  }
  sort(): void {
    this.change([...this.pairs].sort(([one], [other]) => (one < other ? -1 : Number(one > other))))
  }
  forEach(callback: (value: string, name: string, all: this) => void): void {
    for (const [name, value] of this.pairs) callback(value, name, this)
  }
  keys() {
    return this.pairs.map(([name]) => name).values()
  }
  values() {
    return this.pairs.map(([, value]) => value).values()
  }
  entries() {
    return this.pairs.map(([name, value]): Pair => [name, value]).values()
  }
  [Symbol.iterator]() {
    return this.entries()
  }
  toString(): string {
    return this.pairs.map((pair) => pair.map(encodeValue).join('=')).join('&')
  }
}

/** Schemes whose addresses have a host, with the port that is left out. */
const ports: Record<string, string> = { 'http:': '80', 'https:': '443', 'ws:': '80', 'wss:': '443', 'ftp:': '21' }

function throwInvalid(): never {
  throw new TypeError('Invalid URL') // doesn't quote the address, as that may hold secrets, and errors are logged
}

function readHost(text: string, isWeb: boolean): string {
  if (/^\[[\da-f:.]+\]$/i.test(text)) return text.toLowerCase()
  const host = isWeb ? decode(text).normalize('NFKC').toLowerCase() : text
  if ((isWeb && !host) || /[\0-\x20#/:<>?@[\\\]^|\x7f]/.test(host) || (isWeb && host.includes('%'))) throwInvalid() // oxlint-disable-line no-control-regex
  return host
}

/** Brings a port into its usual form: empty if it is the scheme's own. */
function readPort(text: string, protocol: string): string {
  if (Number(text) > 65_535) throwInvalid()
  const port = text && String(Number(text))
  return port === ports[protocol] ? '' : port
}

/** Resolves "." and ".." in a path. */
function resolveDots(path: string): string {
  const steps: string[] = []
  const parts = path.split('/').slice(1)
  for (const [place, part] of parts.entries()) {
    const plain = part.replace(/%2e/gi, '.')
    if (plain === '..') steps.pop()
    if (plain !== '.' && plain !== '..') steps.push(part)
    else if (place === parts.length - 1) steps.push('')
  }
  return `/${steps.join('/')}`
}

/** Resolves a relative address against a base. */
function resolveAddress(text: string, { protocol, root, pathname, search }: Address): string {
  if (!pathname.startsWith('/')) throwInvalid()
  if (/^[/\\]{2}/.test(text)) return protocol + text
  if (/^[/\\]/.test(text)) return root + text
  if (text.startsWith('?')) return root + pathname + text
  if (!text || text.startsWith('#')) return root + pathname + search + text
  return root + pathname.replace(/[^/]*$/, '') + text
}

const hasScheme = /^[a-z][a-z\d+.-]*:/i

/** Signs that must be encoded within the user name and password. */
const loginSigns = /[^!-~]|["#<>?`{}/:;=@[\\\]^|]/gu

/** `URL` for phones. */
export class Address {
  readonly protocol: string
  readonly username: string = ''
  readonly password: string = ''
  readonly hostname: string = ''
  readonly port: string = ''
  readonly pathname: string
  readonly searchParams: AddressQuery
  private readonly hasHost: boolean
  private query: string
  private readonly fragment: string

  constructor(address: unknown, base?: unknown) {
    const text = replaceLoneSurrogates(address)
      .trim()
      .replace(/[\t\n\r]/g, '')
    if (!hasScheme.test(text) && base === undefined) throwInvalid()
    const whole = hasScheme.test(text) ? text : resolveAddress(text, new Address(base))
    const [, scheme, body, query = '', hash = ''] = /^([^:]+:)([^?#]*)(\?[^#]*)?(#[^]*)?$/.exec(whole)!
    this.protocol = scheme!.toLowerCase()
    const isWeb = this.protocol in ports
    const [, site, path] = isWeb
      ? /^\/*([^/]*)([^]*)/.exec(body!.replaceAll('\\', '/'))!
      : /^(?:\/\/([^/]*))?([^]*)/.exec(body!)!
    this.hasHost = site !== undefined
    if (site !== undefined) {
      const [, login = '', place] = /^(?:([^]*)@)?([^@]*)$/.exec(site)!
      const [, host, port = ''] = /^(\[[^\]]*\]|[^:]*)(?::(\d*))?$/.exec(place!) ?? throwInvalid()
      const [, name, secret] = /^([^:]*):?([^]*)/.exec(login)!
      this.hostname = readHost(host!, isWeb)
      this.port = readPort(port, this.protocol)
      this.username = name!.replace(loginSigns, encode)
      this.password = secret!.replace(loginSigns, encode)
    }
    const isPath = isWeb || path!.startsWith('/')
    this.pathname = isPath ? resolveDots(path!).replace(/[^!-~]|["<>`{}]/gu, encode) : path!.replace(/[^ -~]/gu, encode)
    this.query = query.replace(isWeb ? /[^!-~]|["'<>]/gu : /[^!-~]|["<>]/gu, encode)
    this.fragment = hash.replace(/[^!-~]|["<>`]/gu, encode)
    this.searchParams = new AddressQuery(query, (next) => (this.query = next && `?${next}`))
  }
  static canParse(address: unknown, base?: unknown): boolean {
    try {
      return Boolean(new Address(address, base))
    } catch {
      return false
    }
  }

  /** The part before the path. */
  get root(): string {
    const login = this.username + (this.password && `:${this.password}`)
    return this.protocol + (this.hasHost ? `//${login && `${login}@`}${this.host}` : '')
  }
  get host(): string {
    return this.hostname + (this.port && `:${this.port}`)
  }
  get origin(): string {
    return this.protocol in ports ? `${this.protocol}//${this.host}` : 'null'
  }
  get search(): string {
    return this.query === '?' ? '' : this.query
  }
  get hash(): string {
    return this.fragment === '#' ? '' : this.fragment
  }
  get href(): string {
    return this.root + this.pathname + this.query + this.fragment
  }
  toString(): string {
    return this.href
  }
  toJSON(): string {
    return this.href
  }
}
