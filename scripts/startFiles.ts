import type { Plugin, Rolldown } from 'vite'

/** What stands on the way from an empty page to the first card of the home. */
const roots = /\/src\/(start\/entry\.ts|features\/homes\/HomePageScreen\.tsx)$/
const firstPage = /\/src\/main\.web\.tsx$/
const family = /\/src\/(?:families\/([^/]+)\/templates|things\/(plugins)\/template_dynamic_device)\.ts$/
const nameFamily = (root: string) => family.exec(root)!.slice(1).find(Boolean)
const startFile = 'start'
/** Names of families follow. */
const typesFile = 'device-types'
/** What the start rests on, in files of their own: a browser reads each file from end to end, but several at a time. */
const lowerFiles = ['base', 'middle']
const firstFile = 'ground'
/** A browser that knows it reads the functions while the file arrives, beside the page's own work and not one by one in it. */
const readAhead = '//# allFunctionsCalledOnLoad\n'
/** One letter beyond these, and a browser keeps and reads the whole file in twice the room. */
const inPlainLetters = (code: string): string =>
  code.replace(/[^\0-\x7f]/g, (letter) => `\\u${letter.charCodeAt(0).toString(16).padStart(4, '0')}`)
const alwaysNeeded = [startFile, ...lowerFiles, firstFile, 'rolldown-runtime', 'preload-helper']
const alwaysThere = new RegExp(`^(${alwaysNeeded.join('|')})(-[\\w-]{8}\\.js)?$`)

/** These hand on what hundreds of others have; a page needs only what it takes from them by name. */
const shelves = /\/(src\/ui\/icons\.ts|react-native-web\/dist\/index\.js)$/
const taken = /\{([^}]*)\} from ["'](?:react-native[\w-]*|[./\w]*\/icons)["']/g
const handedOn = /^(?:import|export) (.*) from ["'](.*)["']/gm

/** What is on a shelf, each with the words that it may be known by; nothing for one that is written in another way. */
function readShelf(code: string, ids: readonly string[]): { id: string; words: string }[] | undefined {
  const lines = new Map<string, string>()
  for (const [, names, from] of code.matchAll(handedOn)) lines.set(from!, `${lines.get(from!) ?? ''} ${names} ${from}`)
  if (lines.size !== ids.length) return undefined
  return [...lines.values()].map((words, at) => ({ id: ids[at]!, words }))
}

/** Many small ones that any page may ask for. */
const together = { icons: /\/lucide-react-native\// }

/**
 * What every home asks for once its first cards stand, in the order in which it comes. One that isn't named here comes in
 * small files, each with a request of its own.
 */
const following = {
  scenes:
    /\/src\/(things\/(scenes\/SceneStore|kits\/(sceneKinds|channelSwitch\/SelectSwitchesOperation))|features\/scenes\/homeRow\/HomeSceneRow)\.tsx?$/,
  roads: /\/src\/(start\/(home|near)Roads|core\/util\/aes|things\/kits\/matter\/listenToNodes)\.ts$/,
  behind: new RegExp(
    `/src/(${[
      'connectivity/cameras/SYConnectManager',
      'families/cameras/binding/bindCameraStore',
      'features/(messages/(follow|push/notices)|pairing/leftovers|scenes/misfits/followMisfits)',
      'features/smart-centre/core/smartCenterStore',
      'features/sharing/partners/suggestions/(suggestions|ThirdPartSupportList)',
      'start/lastPicture',
      'things/firmware/fireWareEntityStore',
      'ui/overlays/(dropSecondClicks|returnFocus)',
    ].join('|')})\\.tsx?$`,
  ),
  drawings: /\/src\/ui\/drawings\/Vignette\.tsx$/,
}
const isFollowing = (id: string): boolean => Object.values(following).some((own) => own.test(id))

interface Graph {
  warn(text: string): void
  getModuleInfo(
    id: string,
  ): { importedIds: readonly string[]; dynamicallyImportedIds: readonly string[]; code: string | null } | null
}

/** Everything that these modules import, and what that imports; what comes by `import()` stays out. */
function reach(ids: readonly string[], graph: Graph): Set<string> {
  const found = new Set<string>()
  const names = new Set<string>()
  const shelved: { id: string; words: string }[] = []
  const waiting = [...ids]
  const visit = (id: string) => {
    found.add(id)
    const { importedIds = [], code } = graph.getModuleInfo(id) ?? {}
    const shelf = shelves.test(id) && readShelf(code!, importedIds)
    if (shelf) return void shelved.push(...shelf)
    if (shelf === undefined) graph.warn(`${id} comes whole, as it hands things on in another way`)
    waiting.push(...importedIds)
    for (const [, list] of code?.matchAll(taken) ?? [])
      for (const name of list!.split(',')) names.add(name.trim().split(' ')[0]!)
  }
  while (waiting.length) {
    for (let id = waiting.pop(); id; id = waiting.pop()) if (!found.has(id)) visit(id)
    for (const { id, words } of shelved)
      if (!found.has(id) && words.match(/\w+/g)!.some((word) => names.has(word))) waiting.push(id)
  }
  return found
}

/** Letters of source from which on it's worth one more request to keep from all others what only some families share. */
const leastShared = 9500

/** A file for each module of the families: their own, or one named after all that share it. */
function divideTypes(ids: readonly string[], graph: Graph): Map<string, string> {
  const early = ids.filter((id) => roots.test(id) || firstPage.test(id))
  const atStart = reach(early, graph)
  const owners = new Map<string, string>()
  for (const root of ids.filter((id) => family.test(id)).toSorted())
    for (const id of reach([root], graph))
      if (!atStart.has(id)) owners.set(id, [owners.get(id) ?? [], nameFamily(root)].flat().join('-'))
  const sizes = new Map<string, number>()
  for (const [id, names] of owners) sizes.set(names, (sizes.get(names) ?? 0) + graph.getModuleInfo(id)!.code!.length)
  // what each home asks for soon brings no family with it
  const soon = reach(ids.filter(isFollowing), graph)
  const isApart = (names: string) => !names.includes('-') || sizes.get(names)! >= leastShared
  const isCommon = (id: string, names: string) => soon.has(id) || !isApart(names)
  const shared = [...sizes.keys()].filter((names) => names.includes('-') && isApart(names))
  // where some families share one thing and a few of them another, one file is quicker than two
  const findWider = (names: string) =>
    shared.find(
      (all) => all !== names && names.includes('-') && names.split('-').every((one) => all.split('-').includes(one)),
    )
  const nameFile = (names: string) => `${typesFile}-${findWider(names) ?? names}`
  return new Map([...owners].map(([id, names]) => [id, isCommon(id, names) ? startFile : nameFile(names)]))
}

/**
 * Divides the start by what rests on what: files that import each other in a circle would run in the wrong order. All that
 * opens pages stays in its last file, whose list of them is taken out.
 */
function divideStart(ids: readonly string[], graph: Graph): Map<string, string> {
  const own = new Set(ids)
  const sizeOf = (id: string) => graph.getModuleInfo(id)!.code!.length
  const sum = (all: readonly string[]) => all.reduce((size, id) => size + sizeOf(id), 0)
  const opensPages = (id: string) => graph.getModuleInfo(id)!.dynamicallyImportedIds.length > 0
  const bases = ids
    .map((id) => [...reach([id], graph)].filter((one) => own.has(one)))
    .filter((base) => !base.some(opensPages))
    .map((base) => ({ base, size: sum(base) }))
    .toSorted((one, other) => one.size - other.size)
  const lower = new Set(bases.flatMap(({ base }) => base))
  const share = sum([...lower]) / lowerFiles.length
  const files = new Map<string, string>()
  let size = 0
  for (const { base } of bases) {
    const file = lowerFiles[Math.min(Math.floor(size / share), lowerFiles.length - 1)]!
    for (const id of base.filter((one) => !files.has(one))) {
      files.set(id, file)
      size += sizeOf(id)
    }
  }
  return files
}

/** A file for each module: the first page's own, that of the home, and those of the families. */
function divide(ids: readonly string[], graph: Graph): Map<string, string> {
  const files = divideTypes(ids, graph)
  const take = (file: string, own: RegExp) => {
    const from = ids.filter((id) => own.test(id))
    for (const id of reach(from, graph)) files.set(id, file)
  }
  for (const [file, own] of Object.entries(following)) {
    const begin = ids.filter((id) => own.test(id))
    for (const id of reach(begin, graph)) if (!files.has(id)) files.set(id, file)
  }
  for (const id of ids)
    if (!files.has(id)) for (const [file, own] of Object.entries(together)) if (own.test(id)) files.set(id, file)
  take(startFile, roots)
  take(firstFile, firstPage)
  const start = ids.filter((id) => files.get(id) === startFile)
  for (const [id, file] of divideStart(start, graph)) files.set(id, file)
  for (const id of ids) if (firstPage.test(id) || id.startsWith('\0')) files.delete(id) // the simulator's panel needs these too
  return files
}

/** Stands in the page for the address of the list of all pages, which is known last. */
const listAddress = '__pages__'

/** The app notes which families the home's devices are of: their types come along with the start. Without any it begins with another page. */
const preload = (files: readonly (readonly [string, string])[]): string => `{
  const files = ${JSON.stringify(Object.fromEntries(files))}
  const families = (localStorage.getItem('families') || '').split(' ').filter(Boolean)
  const add = (link) => document.head.append(Object.assign(document.createElement('link'), { crossOrigin: '', ...link }))
  const isNeeded = (name) => families.some((one) => name.split('-').includes(one))
  for (const name in files) if (isNeeded(name)) add({ rel: 'modulepreload', href: files[name] })
  if (!families.length && '${listAddress}') add({ rel: 'preload', as: 'fetch', href: '${listAddress}' })
}`

/** The bundler's list of what each page needs beside its own file, and the places where it is asked. */
const neededFiles = /const __vite__mapDeps=.*\(m\.f=(\[.*?\])\).*\n/
const opened = /([\w$]+)\(\(\)=>import\(`\.\/([^`]+)`\),(?:__vite__mapDeps\((\[[\d,]+\])\)|\[\])\)/g
const askedFor = /__vite__mapDeps\((\[[\d,]+\])\)/g

/**
 * Takes the pages' files out of the start, which grew with each page: the list comes once the first cards stand, or with
 * the first page that is opened. What isn't opened by itself alone needs no list, and comes only a little later without it.
 * False, and all as it was, when the bundler writes it in a way that isn't known here.
 */
function takeOutList(start: { code: string }, keep: (list: string) => string): boolean {
  const [whole, list] = neededFiles.exec(start.code) ?? []
  if (!whole || list!.includes('.css')) return false
  const files: string[] = JSON.parse(list!)
  const find = (file: string) => (files.includes(file) ? files.indexOf(file) : files.push(file) - 1)
  const pages: number[][] = []
  let load = ''
  const code = start.code
    .replace(whole, '')
    .replace(opened, (_, loader: string, file: string, needed = '[]') => {
      load = loader
      return `openPage(${pages.push([find(`assets/${file}`), ...JSON.parse(needed)]) - 1})`
    })
    .replace(askedFor, (_, needed: string) => `neededFor(${pages.push(JSON.parse(needed)) - 1})`)
  if (!load) return false
  const address = keep(JSON.stringify({ files, pages }))
  start.code = `let needed,asked;const getNeeded=()=>asked??=fetch('/${address}').then(async(list)=>needed=await list.json()).catch((error)=>{asked=undefined;throw error});
const neededFor=(page)=>needed?needed.pages[page].map((at)=>needed.files[at]):[];
const openPage=async(page)=>{await getNeeded();const files=neededFor(page);return ${load}(()=>import('/'+files[0]),files)};
globalThis.addEventListener('firstPage',()=>getNeeded().catch(()=>{}),{once:true});
${code}`
  return true
}

/** The page's own script is a few lines: they stand in the page itself, and need no request. */
function putInPage(page: { source: string | Uint8Array }, bundle: Rolldown.OutputBundle): void {
  page.source = String(page.source).replace(
    /<script type="module"[^>]* src="\/([^"]+)"><\/script>/,
    (tag, file: string) => {
      const script = bundle[file]
      if (script?.type !== 'chunk') return tag
      delete bundle[file]
      return `<script type="module">${script.code.replace(/(?<=\bfrom *["']|\bimport\(?["'`])\.\//g, '/assets/')}</script>`
    },
  )
}

/**
 * The start comes in four files: what the page's own script imports, and all else up to the home in three that rest on each
 * other. Types of devices come beside them, by the families that the home has. Left to itself, the bundler makes a file of whatever two screens share, and a browser far
 * from the server waits for each wave of them.
 */
export function startFiles() {
  let wanted = new Map<string, string>()
  const plugin: Plugin = {
    name: 'start-files',
    apply: 'build',
    buildEnd() {
      wanted = divide([...this.getModuleIds()], this)
    },
    generateBundle: {
      order: 'post',
      handler(_options, bundle) {
        const chunks = Object.values(bundle).filter(({ type }) => type === 'chunk') as { name: string; code: string }[]
        const start = chunks.find(({ name }) => name === startFile)
        if (!start) throw new Error('the file with the home is missing')
        const page = bundle['index.html']
        if (page?.type !== 'asset') throw new Error('the page is missing')
        const tellPage = (address: string) => (page.source = String(page.source).replaceAll(listAddress, address))
        const isOut = takeOutList(start, (source) => {
          const address = this.getFileName(this.emitFile({ type: 'asset', name: 'pages.json', source }))
          tellPage(`/${address}`)
          return address
        })
        for (const file of chunks) file.code = inPlainLetters(file.code)
        for (const file of chunks)
          if ([startFile, ...lowerFiles, firstFile].includes(file.name)) file.code = readAhead + file.code
        putInPage(page, bundle)
        if (isOut) return
        this.warn('the list of all pages stays in the start, as the bundler writes it in another way')
        tellPage('')
      },
    },
    transformIndexHtml: {
      order: 'post',
      handler(_html, { bundle, path }) {
        if (path !== '/index.html') return []
        const chunks = Object.values(bundle ?? {}).filter(({ type }) => type === 'chunk')
        const files: Record<string, string> = {}
        for (const { name, fileName } of chunks) files[name!] = `/${fileName}`
        if (!files[startFile]) throw new Error('the file with the home is missing')
        return [
          ...[startFile, ...lowerFiles].map((name) => ({
            tag: 'link',
            attrs: { rel: 'modulepreload', crossorigin: true, href: files[name]! },
          })),
          {
            tag: 'script',
            children: preload(Object.entries(files).filter(([name]) => name.startsWith(typesFile))),
          },
        ]
      },
    },
  }
  return {
    plugin,
    /** The start lists the files of all pages, so that what a page needs comes at once: each letter of their names counts. */
    names: {
      chunkFileNames: ({ name }: { name: string }) => `assets/${alwaysThere.test(name) ? '[name]-' : ''}[hash].js`,
    },
    /** Whoever opens a page has these already. */
    leaveOutStart: (_file: string, needed: string[], { hostType }: { hostType: 'html' | 'js' }): string[] =>
      hostType === 'html' ? needed : needed.filter((file) => !alwaysThere.test(file.replace('assets/', ''))),
    codeSplitting: {
      includeDependenciesRecursively: false,
      groups: [{ debugName: 'start', name: (id: string) => wanted.get(id) ?? null }],
    },
  }
}
