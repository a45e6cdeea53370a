import { createHash } from 'node:crypto'
import { readFileSync } from 'node:fs'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { createRequire } from 'node:module'
import { clientSettings } from '../../src/connectivity/region/clientSettings'
import { articlePictures } from './articlePictures'
import { drawArticle, newsBanner } from './articles'
import { corpusFiles, drawLogo, platformHelp } from './corpus'

/** The pictures of the content service, by file name. */
const pictures: Record<string, string> = { ...articlePictures, 'news.svg': newsBanner }
const week = 7 * 86_400_000
const toPagePath = (name: string) => `/content/page/${name}`

/** The articles that the app lists as news. */
const articles = [
  {
    pageid: 'a1',
    title: 'Five scenes for a calm evening',
    link: toPagePath('evening'),
    publicDate: Date.now() - week,
    image: '/content/picture/evening.svg',
  },
  {
    pageid: 'a2',
    title: 'What a kilowatt-hour really buys',
    link: toPagePath('energy'),
    publicDate: Date.now() - 2 * week,
    image: '/content/picture/energy.svg',
  },
]

/** What the content service returns, by path. */
const contents: Record<string, (query: URLSearchParams) => object> = {
  /** Articles and banners: for the home tab and the news. */
  notes: () => ({
    'top-hot': articles[0]!,
    'top-encyclopedia': {},
    hot: articles,
    encyclopedia: articles.slice(1),
    homepageBanner: [],
    emailSubscription: { picture: '/content/picture/news.svg' },
  }),
  /** Links to pages about these makers. */
  brands: (query) => ({
    brandInfo: Object.fromEntries(
      (JSON.parse(query.get('names') ?? '[]') as string[]).map((name) => [name, { link: toPagePath(`brand-${name}`) }]),
    ),
  }),
  /** Common questions, by subject. */
  faq: () => ({
    qa: [
      {
        questionTypeKey: 'pairing',
        questionType: 'Adding devices',
        question: [{ title: 'My device isn’t found', link: toPagePath('not-found') }],
      },
      {
        questionTypeKey: 'PAIR_FAIL_FAQ',
        questionType: 'When adding a device fails',
        question: [
          { title: 'My device isn’t found', link: toPagePath('not-found') },
          { title: 'Is my Wi-Fi the right one?', link: toPagePath('router') },
        ],
      },
      {
        questionTypeKey: 'WIFI_BRAND_FAQ',
        questionType: 'Routers',
        question: [{ title: 'Which routers work?', link: toPagePath('router') }],
      },
      {
        questionTypeKey: 'offline',
        questionType: 'Offline devices',
        question: [{ title: 'Why is a device offline?', link: toPagePath('offline') }],
      },
    ],
  }),
  /** Instructions for adding devices. */
  guide: () => ({ guide: { link: toPagePath('guide'), bleLight: { link: toPagePath('not-found') } } }),
  /** What is new in a firmware. One has no notes. */
  ota: (query) => (query.get('fwVersion') === '3.3.0' ? {} : { fwUpdate: { link: toPagePath('firmware') } }),
  /** The page that thanks the makers of the software in the app. */
  thanks: () => ({ thanks: { link: toPagePath('thanks') } }),
  /** Help pages about partners. */
  'third-platform': () => ({ thirdPlatform: platformHelp }),
}
/** The app's typeface, for web pages that it shows. */
const typeface = createRequire(import.meta.url).resolve(
  '@fontsource-variable/inter/files/inter-latin-wght-normal.woff2',
)
/** Further lamps and metering switches that "Turn all off" reaches, as the cloud extends the lists built into the app. */
const alsoTurnedOff = [16, 33, 42, 45, 51, 52, 129, 137, 159, 201, 7008, 7009, 7020, 7021, 7022, 30_001]
const { smartCenter } = clientSettings
const deviceOperationModuleSupportUiidList = [...smartCenter['deviceOperationModuleSupportUiidList']!, ...alsoTurnedOff]
/** The files of the content service, by name. */
const files: Record<string, object> = {
  'client-settings.json': { ...clientSettings, smartCenter: { ...smartCenter, deviceOperationModuleSupportUiidList } },
  ...corpusFiles,
}

const respond = (response: ServerResponse, status: number, type: string, body: string, headers = {}) =>
  void response.writeHead(status, { 'content-type': `${type}; charset=utf-8`, ...headers }).end(body)

/** Answers requests to the content service, for its files, and for the pages that it links to. */
export function serveContent(url: URL, request: IncomingMessage, response: ServerResponse): void {
  const [, , kind, ...rest] = url.pathname.split('/')
  const name = decodeURIComponent(rest.join('/'))
  if (kind === 'page' || kind === 'uncategorized') return respond(response, 200, 'text/html', drawArticle(name))
  if (kind === 'extra') return respond(response, 200, 'text/html', drawArticle('router')) // the help beside the Wi-Fi's name
  if (kind === 'picture')
    return respond(response, 200, 'image/svg+xml', pictures[name] ?? drawLogo(name.replace('.svg', '')))
  if (kind === 'font') {
    const headers = { 'content-type': 'font/woff2', 'access-control-allow-origin': '*' } // a page may stand in a sandbox
    return void response.writeHead(200, headers).end(readFileSync(typeface))
  }
  if (kind === 'json') {
    const file = files[name]
    return respond(response, file ? 200 : 404, 'application/json', JSON.stringify(file ?? {}))
  }
  const data = contents[name]?.(url.searchParams)
  if (!data) return respond(response, 404, 'application/json', JSON.stringify({ err: 404, msg: 'no such content' }))
  const body = JSON.stringify({ err: 0, msg: '', data })
  const etag = `"${createHash('sha256').update(body).digest('hex').slice(0, 16)}"`
  if (request.headers['if-none-match'] === etag) return void response.writeHead(304, { etag }).end()
  respond(response, 200, 'application/json', body, { etag })
}
