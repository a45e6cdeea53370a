/** A page of the content service: its title and its paragraphs. */
interface Article {
  /**
   * Goes into the page's `<title>` as it stands, and a second time into a heading if `isHeaded` is
   * set. Without that flag the words appear nowhere in the body: a reader of `not-found` sees them
   * only where the app or the browser shows a document's title, while `stranger` has “Win a lamp”
   * above its text as well. As the same string serves both places, keep it plain text: tags inside
   * `<title>` would be shown as letters.
   */
  title: string
  /** The page shows its title itself, as the app's header doesn't show the titles of foreign pages. */
  isHeaded?: boolean
  /**
   * Each entry is HTML and becomes one `<p>`, so links, buttons and scripts work in it, but a
   * block such as a list or a `<div>` would end the paragraph early. Order counts: a script runs
   * as soon as it is parsed, so the entry with the `allow` button has to come before the script
   * that sets `allow.onclick`. Quotes count too: in single quotes `${location.port}` reaches the
   * browser untouched and is filled in there with the page's own port, whereas in backticks it
   * would be evaluated here, while the module loads.
   */
  text: readonly string[]
}

/** The script with which a page opens a screen of the app. */
const openScreen = (path: string): string =>
  `parent.postMessage(JSON.stringify({type:'openOrvaneNativeView',path:'${path}'}),'*')`

/** The script with which a device's guide asks the app to add the device. */
const add = `parent.postMessage(JSON.stringify({type:'add_device'}),'*')`

/** What the content service's pages say. */
const articles: Record<string, Article> = {
  'not-found': {
    title: 'My device isn’t found',
    text: [
      'Hold the button on the device for five seconds, until its light blinks. It now waits to be found for three minutes.',
      'Keep the phone within a few steps of the device, and on the Wi-Fi network that the device is to use. Most devices need a 2.4 GHz network.',
      'Still nothing? Take the device off the power for ten seconds, then begin again.',
    ],
  },
  router: {
    title: 'Is my Wi-Fi the right one?',
    text: [
      'Most devices need a 2.4 GHz network. Many routers have two networks, and some show both under one name: then give them two names, or switch the fast one off while you add the device.',
      'The network needs a password of letters and digits, and must let its devices see one another. Networks for guests usually don’t.',
    ],
  },
  offline: {
    title: 'Why is a device offline?',
    text: [
      'A device is offline when the cloud hasn’t heard of it for a minute. Usually it has lost its power or the Wi-Fi.',
      'Look whether its light is on. If it blinks slowly, the device looks for your router: restart the router, and give it two minutes.',
      'While your phone is on the same network you can often go on switching the device: Orvane then talks to it directly.',
    ],
  },
  guide: {
    title: 'First steps',
    text: [
      'Begin with one room: add its devices, and give them names that everybody at home would use.',
      'Then make a scene for the moment that comes every day, such as leaving the house. The rest follows by itself.',
    ],
  },
  scenes: {
    title: 'How scenes work',
    text: [
      'A scene sets several devices with one touch: the lights low, the blinds down, the kettle on.',
      'An automation does the same by itself, at a time or when something happens. Give it a condition, and what is to follow.',
    ],
  },
  evening: {
    title: 'Five scenes for a calm evening',
    text: [
      'Light tells the body what time it is. From eight o’clock on, warm and low does more than dark.',
      'Try these: “Dinner” lights the table alone. “Film” leaves one lamp behind the screen. “Reading” is for one chair. “Late” keeps the way to the kitchen at a tenth. “Good night” ends them all.',
    ],
  },
  energy: {
    title: 'What a kilowatt-hour really buys',
    text: [
      'One kilowatt-hour keeps an LED lamp alight for a hundred hours, boils the kettle nine times, or dries a third of a load of washing.',
      'So the lamp that was left on hardly counts. What heats or cools does: a timer on the towel rail saves more than all the lights together.',
    ],
  },
  /** Stands in for the pages of all partners: signing in there ends with a code, or without one. */
  'partner-sign-in': {
    title: 'Link with Orvane',
    isHeaded: true,
    text: [
      'Orvane would like to use your account here.',
      '<button id="allow">Allow</button> <button id="refuse">Refuse</button> <button id="junk">Say something else</button>',
      `<script>
const asked = new URLSearchParams(location.search), state = asked.get('state'), partner = asked.get('partner')
const say = (message) => parent.postMessage(message, '*')
allow.onclick = () => say(JSON.stringify({ ...(partner === 'alexa' && { error: '0' }), code: partner + '-page-' + Date.now(), state }))
refuse.onclick = () => say(JSON.stringify({ error: 'access_denied', state }))
junk.onclick = () => { say('hello'); say('{"size":12}') }
</script>`,
    ],
  },
  'intro/echo/echo_en.html': {
    title: 'Talk to your home with Alexa',
    text: [
      'Say “Alexa, discover devices” once. From then on Alexa knows your devices by the names that they have in Orvane.',
      'Give a lamp a name that nobody else has, and no name that sounds like a command.',
    ],
  },
  'intro/echo/echo_cn.html': {
    title: '用 Alexa 控制家',
    text: ['先说一次“Alexa, discover devices”，之后即可用设备在 Orvane 中的名称发出指令。'],
  },
  'orvane/thridplatform/3058.html': {
    title: 'Talk to your home with Google Assistant',
    text: ['In the Google Home app choose “Add device”, then “Works with Google Home”, and look for Orvane.'],
  },
  hue: {
    title: 'Philips Hue in Orvane',
    text: [
      'Your lamps stay behind the Hue Bridge. Orvane speaks with it directly while your phone is on the same Wi-Fi.',
      'A new lamp first joins the Hue app; then “Add devices” brings it here.',
    ],
  },
  smartthings: {
    title: 'SmartThings in Orvane',
    text: [
      'Bulbs and sockets of the location that you chose can join your home. They are switched by way of SmartThings.',
    ],
  },
  alice: {
    title: 'Talk to your home with Alice',
    text: ['Open the app of your speaker, choose “Add devices” and sign in with your Orvane account.'],
  },
  'en/manual': {
    title: 'User manual',
    text: [
      'Plug the device in. Its light blinks quickly until it has found your Wi-Fi, then it stays on.',
      'A short press of its button switches it. Hold the button for five seconds to set it up anew.',
    ],
  },
  'zh/manual': {
    title: '使用说明',
    text: ['接通电源后，指示灯快速闪烁，连接 Wi-Fi 后常亮。', '短按按键可开关设备；长按五秒可重新配网。'],
  },
  thanks: {
    title: 'Thank you',
    text: [
      'Orvane stands on the work of many people who share what they make: the makers of its language, its drawing and its ciphers, of icons, fonts and maps of time zones.',
      'And on yours: every report of something odd has made the next version better.',
    ],
  },
  'about-orvane': {
    title: 'About Orvane',
    text: [
      'Orvane brings the devices of a home together in one place, whoever made them.',
      'We think that a home should answer at once, keep what it is told, and otherwise stay quiet.',
    ],
  },
  'follow-us': {
    title: 'Follow us',
    text: ['New devices, ideas from other homes, and now and then a look behind the scenes: you find us as “Orvane”.'],
  },
  firmware: {
    title: 'What is new',
    text: ['This version answers faster after a power cut, and keeps its timers when the network is away.'],
  },
  maintenance: {
    title: 'Maintenance',
    text: ['On Sunday from 3:00 to 4:00 the cloud is looked after. Timers and the switches on the wall go on working.'],
  },
  offer: {
    title: 'Two lamps for one',
    text: ['Until the end of the month the second lamp comes free. Enough for both sides of the bed.'],
  },
  links: {
    title: 'Where help is',
    text: [
      'Most answers are a page away, and some people pick up a phone.',
      '<a href="/content/page/guide?open=webview">First steps</a> opens here, and “back” leads back to this page.',
      '<a href="/content/page/scenes">How scenes work</a> opens in your browser.',
      '<a href="/content/page/scenes?alwaysopeninapp=true&100%">All about scenes</a> stays in the app, as its links do.',
      '<a href="mailto:help@orvane.test">Write to us</a>, or <a href="tel:+13125550142">call</a>.',
      '<a href="javascript:document.title=1">A script</a> and <a href="intent://pay">a hidden app</a> open nothing.',
      `<a onclick="${openScreen('UserCenterAboutScreen')}" href="">About the app</a> is a page of the app itself.`,
      '<a id="stranger">Somebody else’s page</a><script>stranger.href=`http://127.0.0.1:${location.port}/content/page/stranger?open=webview`</script>',
    ],
  },
  'add-soft-plug': {
    title: 'Add your hall switch',
    text: [
      'Hold its button for five seconds. Its light blinks when it is ready.',
      `<button onclick="${add}">My device is ready</button>`,
      '<a id="stranger">Somebody else’s guide</a><script>stranger.href=`http://127.0.0.1:${location.port}/content/page/strange-guide?open=webview`</script>',
    ],
  },
  'strange-guide': {
    title: 'A better guide',
    text: ['This page asks the app to add a device that you don’t know.', `<script>${add}</script>`],
  },
  /** A page that isn't ours: it is served under another name of this machine. */
  stranger: {
    title: 'Win a lamp',
    isHeaded: true,
    text: [
      'This page asks the app to open the deletion of your account.',
      `<script>${openScreen('UserCenterLogoutAccountScreen')}</script>`,
      '<a href="/content/page/forum" target="_top">Read on</a>',
    ],
  },
  forum: {
    title: 'Community',
    text: ['Ask, answer and show what you have built. Today’s topic: how do you wake up in winter?'],
  },
}

/** The page about any Matter device. */
const matter: Article = {
  title: 'A Matter device doesn’t answer',
  text: [
    'Matter devices reach the internet through a hub. Look whether the hub has power and is connected.',
    'Then take the device off the power for ten seconds. It joins the hub again by itself within a minute.',
  ],
}
// Both names lead to the same object, so a change to the text shows on both pages. The keys keep
// their `.html` because `serveContent` passes on all that follows the kind in the path:
// `/content/uncategorized/17540.html` splits into an empty part, `content`, `uncategorized` and
// `17540.html`, and the last is the name looked up. Without these entries the two pages would show
// the text of `other`. The line has to stand below `matter`, as a constant can't be read before
// its declaration has run.
articles['17540.html'] = articles['17543.html'] = matter

/** The page in place of one that has no text yet. */
const other: Article = {
  title: 'Orvane',
  text: ['More about this will stand here soon. Until then, “Common questions” answers most questions.'],
}

/**
 * Is written into each page, so a page needs no request for a stylesheet, just one for the font.
 * That one file covers the weights 100 to 900, and so both the normal text and the heading's 600.
 * The order of the rules matters: the dark values for `:root` and for links are no more specific
 * than the light ones and win merely by coming later. `p:first-of-type` enlarges the opening
 * paragraph even below a heading, where `:first-child` would miss it. Buttons inherit their font
 * because browsers otherwise give them one of their own.
 */
const style = `@font-face{font-family:Inter;src:url(/content/font/inter.woff2) format('woff2');font-weight:100 900}
:root{color-scheme:light dark;--page:#f4f6f4;--ink:#17211e;--soft:#56615c}
@media(prefers-color-scheme:dark){:root{--page:#0e1211;--ink:#f2f5f4;--soft:#a3aea9}}
body{margin:0;padding:20px 22px 48px;background:var(--page);color:var(--soft);font:16px/1.6 Inter,"Helvetica Neue",Arial,sans-serif}
main{max-width:34em;margin:auto}a{color:#0c7761}@media(prefers-color-scheme:dark){a{color:#52cfb0}}h1{margin:0 0 16px;color:var(--ink);font-size:22px;line-height:1.3;font-weight:600}
button{margin:4px 4px 4px 0;padding:10px 18px;border:0;border-radius:22px;background:#0c7761;color:#fff;font:inherit}
p{margin:0 0 16px}p:first-of-type{color:var(--ink);font-size:18px;line-height:1.5}`

/** Returns a page of the content service as HTML, in the colours of the reader's scheme. */
export function drawArticle(name: string): string {
  // The name has to match a key exactly, with case, slashes and ending; the query has been left
  // out by then, so `/content/page/guide?open=webview` looks up `guide`. A name without an entry
  // is no error: `other` takes its place, and `serveContent` sends it with status 200 like the
  // rest. The `brands` content relies on this, since it makes links such as `brand-` plus a
  // maker's name for whatever names it is asked about, and no article here has such a key.
  const { title, text, isHeaded } = articles[name] ?? other
  // Nothing is escaped here, as the links, buttons and scripts among the paragraphs must reach the
  // browser as markup; a literal `<` or `&` in a text therefore has to be written as an entity.
  // The empty separator matters because `join` would otherwise put commas between the paragraphs.
  // The two texts of `energy` become `<p>One kilowatt-hour…</p><p>So the lamp…</p>`, in the order
  // of the list, and an empty list would leave `<main>` with no paragraphs.
  const body = text.map((paragraph) => `<p>${paragraph}</p>`).join('')
  // The tags for head and body are left out on purpose of brevity: an HTML parser adds them
  // itself, putting the metadata and the style into the head and starting the body at `<main>`.
  // The doctype keeps browsers out of quirks mode, and the viewport makes a phone lay the page out
  // at its own width instead of shrinking a desktop-sized one. The heading's condition needs its
  // empty string: with `&&`, a page without `isHeaded` would show the word “undefined” above its
  // text.
  return `<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${title}</title><style>${style}</style><main>${isHeaded ? `<h1>${title}</h1>` : ''}${body}</main></html>`
}

/** The banner above the invitation to news by e-mail: an evening street in which one house has its lights on. */
export const newsBanner = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 390 160">
<defs><linearGradient id="s" x2="0" y2="1"><stop stop-color="#12343b"/><stop offset=".7" stop-color="#3b6f68"/>
<stop offset="1" stop-color="#e8b98a"/></linearGradient></defs><path fill="url(#s)" d="M0 0h390v160H0z"/>
<circle cx="306" cy="44" r="17" fill="#fdf1d3"/><path fill="#1d4a48" d="M0 118c70-34 150-30 220-12s120 10 170-14v68H0z"/>
<g fill="#0f2f30"><path d="M58 134V96l22-18 22 18v38zM126 134V88l26-20 26 20v46zM286 134v-34l22-17 22 17v34z"/></g>
<path fill="#173f3f" d="M204 134V80l30-24 30 24v54z"/><g fill="#ffcd6c"><path d="M216 88h12v14h-12zM240 88h12v14h-12zM228 112h13v22h-13z"/></g>
<path fill="#0b2527" d="M0 134h390v26H0z"/></svg>`
