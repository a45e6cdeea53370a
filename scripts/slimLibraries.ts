import { readFileSync } from 'node:fs'
import type { Plugin } from 'vite'

const nothing = (...names: string[]): string =>
  `const nothing = () => undefined\nexport { ${names.map((name) => `nothing as ${name}`).join(', ')} }`

/** What libraries bring along for things that the app never asks of them in a browser, with what stands there instead. */
const unused: readonly [RegExp, string][] = [
  [/\/Animated\/components\/Animated(Flat|Section)List\.js$/, nothing('default')],
  [/\/Animated\/AnimatedMock\.js$/, nothing('default')], // for tests
  [/\/Animated\/nodes\/Animated(Color|DiffClamp|Division|Subtraction|Tracking)\.js$/, 'export default class {}'],
  [/\/Animated\/animations\/DecayAnimation\.js$/, 'export default class {}'],
  [
    /\/Animated\/NativeAnimatedHelper\.js$/, // browsers have no native driver
    `${nothing(
      'addWhitelistedInterpolationParam',
      'addWhitelistedStyleProp',
      'addWhitelistedTransformProp',
      'API',
      'assertNativeAnimatedModule',
      'generateNewNodeTag',
      'isSupportedColorStyleProp',
      'isSupportedInterpolationParam',
      'isSupportedStyleProp',
      'isSupportedTransformProp',
      'transformDataType',
      'validateInterpolation',
      'validateStyles',
      'validateTransform',
    )}
const none = new Proxy({}, { get: () => nothing })
export const shouldUseNativeDriver = () => false
export const generateNewAnimationId = () => 0
export default { API: none }`,
  ],
  // no page has an address
  [/\/@react-navigation\/core\/.*\/getActionFromState\.js$/, nothing('getActionFromState')],
  [/\/@react-navigation\/core\/.*\/getPathFromState\.js$/, nothing('getPathFromState')],
  [/\/@react-navigation\/core\/.*\/getStateFromPath\.js$/, nothing('getStateFromPath')],
  [/\/@react-navigation\/core\/.*\/validatePathConfig\.js$/, nothing('validatePathConfig')],
  [
    /\/@react-navigation\/native\/.*\/useLinkBuilder\.js$/,
    `${nothing('useBuildAction', 'useBuildHref')}
export const useLinkBuilder = () => ({ buildHref: nothing })`,
  ],
  [
    /\/@react-navigation\/native\/.*\/useLinking\.js$/,
    `${nothing('series')}
export const useLinking = () => ({ getInitialState: () => ({ then: (done) => done() }) })`,
  ],
  [
    /\/@react-navigation\/core\/.*\/StaticNavigation\.js$/,
    nothing(
      'createComponentForStaticNavigation',
      'createComponentForStaticNavigationDeprecated',
      'createPathConfigForStaticNavigation',
      'createScreenFactory',
    ),
  ],
  // headers have buttons of our own, and stand still
  [/\/@react-navigation\/elements\/.*\/HeaderBackButton\.js$/, nothing('HeaderBackButton')],
  [/\/@react-navigation\/elements\/.*\/HeaderButton\.js$/, nothing('HeaderButton')],
  [/\/@react-navigation\/elements\/.*\/HeaderSearchBar\.js$/, nothing('HeaderSearchBar')],
  [
    /\/@react-navigation\/stack\/.*\/HeaderStyleInterpolators\.js$/,
    `const still = () => ({})
export { still as forFade, still as forNoAnimation, still as forSlideLeft }
export { still as forSlideRight, still as forSlideUp, still as forUIKit }`,
  ],
  // browsers read these by themselves
  [/\/react-native-svg\/.*\/extract\/transform(ToRn)?\.js$/, nothing('parse')],
  [
    /\/react-native-svg\/.*\/module\/xml\.js$/,
    nothing(
      'astToReact',
      'camelCase',
      'getStyle',
      'parse',
      'tags',
      'SvgAst',
      'SvgFromUri',
      'SvgFromXml',
      'SvgUri',
      'SvgXml',
    ),
  ],
  [/\/react-native-svg\/.*\/fetchData\.js$/, nothing('fetchText')],
  [
    /\/react-native-svg\/.*\/SvgTouchableMixin\.js$/,
    "export default () => { throw new Error('shapes take no touches: press what is around them') }",
  ],
]
/** The names that a module gives to others. */
function readNames(code: string): string[] {
  const declared = [...code.matchAll(/^export (?:async )?(?:const|let|var|class|function\*?) (\w+)/gm)].map(
    ([, name]) => name!,
  )
  const listed = [...code.matchAll(/^export \{([^}]*)\}/gm)].flatMap(([, list]) => list!.split(','))
  const names = listed.map((one) =>
    one
      .trim()
      .split(/\s+as\s+/)
      .at(-1)!,
  )
  return [...declared, ...names, /^export default\b/m.test(code) ? 'default' : ''].filter(Boolean)
}

/** What is asked for by `require` comes whole, with all that it imports in turn. */
const requiring = /\/@react-navigation\/stack\/.*\/Screens\.js$/
const importing = `import Screen from 'react-native-screens/lib/module/components/Screen'
import ScreenContainer from 'react-native-screens/lib/module/components/ScreenContainer'
const Screens = { Screen, ScreenContainer };`
const importScreens = (code: string): string => code.replace(/let Screens;\s*try \{[^}]*\} catch[^}]*\}/, importing)

/** Each line of an icon has a key, for warnings that nobody sees in a built app. */
const icon = /\/lucide-react-native\/.*\/icons\/[^/]+\.mjs$/
const withoutKeys = (code: string): string => code.replace(/,\s*key: "\w+"/g, '')

/** All pages move as the first does. */
const moves = /\/@react-navigation\/stack\/.*\/TransitionPresets\.js$/
const withOneMove = (code: string): string => code.replace(/(cardStyleInterpolator:) \w+/g, '$1 forHorizontalIOS')

/** The first page stands where it belongs: else it would be moved to that place, picture by picture. */
const card = /\/@react-navigation\/stack\/.*\/Stack\/Card\.js$/
const inPlace = (code: string): string =>
  code.replace('if (animated) {', 'if (animated && gesture.__getValue() !== toValue) {')

/** Who learns that a page has come to rest draws all pages again, though nothing has changed for one that never moved. */
const pages = /\/@react-navigation\/stack\/.*\/Stack\/StackView\.js$/
const atRest = (code: string): string =>
  code.replace(
    /(?=return \{\s*routes: newRoutes,)/,
    `const moving = [...state.openingRouteKeys, ...state.closingRouteKeys]
if (newRoutes.length === state.routes.length && !moving.includes(route.key)) return null;
`,
  )
/** Whether a page fills the window is known when it is drawn first. */
const content = /\/@react-navigation\/stack\/.*\/Stack\/CardContent\.js$/
const filled = (code: string): string =>
  code.replace(
    'React.useState(false)',
    'React.useState(() => document.body.clientWidth === layout.width && document.body.clientHeight === layout.height)',
  )

/** Only the few colours of a page's style that have a name are looked up, and browsers know them all. */
const colours = /\/@react-native\/normalize-colors\/index\.js$/
const withoutNames = (code: string): string =>
  code.replace(
    /function normalizeKeyword\(name\) \{[\s\S]*?\n\}/,
    `function normalizeKeyword(name) {
  if (name === 'transparent') return 0
  if (!/^(?!currentcolor)[a-z]+$/.test(name)) return null
  const pen = document.createElement('canvas').getContext('2d')
  pen.fillStyle = '#01020304'
  const unknown = pen.fillStyle
  pen.fillStyle = name
  return pen.fillStyle === unknown ? null : parseInt(pen.fillStyle.slice(1) + 'ff', 16)
}`,
  )

/** No header has a field for searching. */
const header = /\/@react-navigation\/elements\/.*\/Header\/Header\.js$/
const withoutIcon = (code: string): string => code.replace(/import searchIcon from [^;]+;/, "const searchIcon = '';")

/** Pages tell their measures again when they open: what is there already isn't drawn anew for them. */
const values = /\/Animated\/nodes\/AnimatedValue\.js$/
const withoutRepeating = (code: string): string =>
  code.replace(
    'if (flush) {',
    'if (flush && (this._told ?? this._startingValue) !== (this._told = this.__getValue())) {',
  )

/** The direction of a language that the app speaks is known by its name; browsers load a table of all scripts first. */
const direction = /\/react-native-web\/.*\/useLocale\/isLocaleRTL\.js$/
const byName = (code: string): string =>
  code.replace(/const script = new Intl[^;]*;\s*isRTL = [^;]*;/, 'isRTL = rtlLangs.has(locale.split("-")[0])')

/** Whoever hears where it lies within its parent needs no place in the window: that asks the browser 400 times. */
const measures = /\/react-native-web\/.*\/UIManager\/index\.js$/
const withinParent = (code: string): string =>
  code.replace(
    /(?=const rect = getRect\(node\);)/,
    `if (callback.length === 4 && node.offsetParent === relativeNode) {
  const { offsetLeft, offsetTop, offsetWidth, offsetHeight } = node
  return callback(offsetLeft + relativeNode.clientLeft, offsetTop + relativeNode.clientTop, offsetWidth, offsetHeight)
}
`,
  )

/** A style gets its rules when something first wears it: the first page has a few of the hundreds that come along. */
const styles = /\/react-native-web\/.*\/StyleSheet\/index\.js$/
const whenWorn = (code: string): string =>
  code
    .replace('compiledStyles = compileAndInsertAtomic(styleObj);', 'unworn.add(styleObj);\nreturn;')
    .replace(
      /(?=const compiledStyle = staticStyleMap\.get\(style\))/,
      'if (unworn.delete(style)) staticStyleMap.set(style, compileAndInsertAtomic(style));\n',
    )
    .replace(/(?=const staticStyleMap =)/, 'const unworn = new WeakSet();\n')

const changes: readonly (readonly [RegExp, (code: string) => string])[] = [
  [requiring, importScreens],
  [icon, withoutKeys],
  [moves, withOneMove],
  [card, inPlace],
  [pages, atRest],
  [content, filled],
  [colours, withoutNames],
  [header, withoutIcon],
  [values, withoutRepeating],
  [direction, byName],
  [measures, withinParent],
  [styles, whenWorn],
]

/**
 * The first page waits for all that libraries bring along. A build does without what this app never asks of them. After an
 * upgrade some of this may no longer fit: then the library's own file is taken, and a warning says which.
 */
export function slimLibraries(): Plugin {
  const files = [...unused, ...changes].map(([file]) => file)
  const seen = new Set<RegExp>()
  const find = <T>(table: readonly (readonly [RegExp, T])[], id: string): T => {
    const [file, own] = table.find(([one]) => one.test(id))!
    seen.add(file)
    return own
  }
  return {
    name: 'slim-libraries',
    apply: 'build',
    load: {
      filter: { id: unused.map(([file]) => file) },
      handler(id) {
        const code = find(unused, id)
        const names = readNames(code)
        const missing = readNames(readFileSync(id, 'utf8')).filter((name) => !names.includes(name))
        if (!missing.length) return code
        this.warn(`${id} stays whole, as it has more than it had: ${missing.join(', ')}`)
        return undefined
      },
    },
    transform: {
      filter: { id: changes.map(([file]) => file) },
      handler(code, id) {
        const next = find(changes, id)(code)
        if (next === code && !icon.test(id)) this.warn(`${id} stays as it is, as it has another form`)
        return next
      },
    },
    buildEnd(error) {
      if (error) return
      for (const file of files) if (!seen.has(file)) this.warn(`no library has a file like ${file} any more`)
    },
  }
}
