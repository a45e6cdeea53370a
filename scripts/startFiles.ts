import type { Plugin } from 'vite'

/** What stands on the way from an empty page to the first card of the home. */
const roots = /\/src\/(start\/entry\.ts|features\/homes\/HomePageScreen\.tsx|families\/[^/]+\/templates\.ts)$/
const firstPage = /\/src\/main\.web\.tsx$/
const startFile = 'home'

interface Graph {
  getModuleInfo(id: string): { importedIds: readonly string[] } | null
}

/** Everything that these modules import, and what that imports; what comes by `import()` stays out. */
function reach(ids: readonly string[], graph: Graph): Set<string> {
  const found = new Set<string>()
  const waiting = [...ids]
  for (let id = waiting.pop(); id; id = waiting.pop()) {
    if (found.has(id)) continue
    found.add(id)
    waiting.push(...(graph.getModuleInfo(id)?.importedIds ?? []))
  }
  return found
}

/**
 * The start comes in two files: what the page's own script imports, and all else up to the first card. Left to itself,
 * the bundler makes a file of whatever two screens share, and a browser far from the server waits for each wave of them.
 */
export function startFiles(): { plugin: Plugin; codeSplitting: object } {
  let wanted = new Map<string, string>()
  const plugin: Plugin = {
    name: 'start-files',
    apply: 'build',
    buildEnd() {
      const ids = [...this.getModuleIds()]
      const first = reach(
        ids.filter((id) => firstPage.test(id)),
        this,
      )
      const home = reach(
        ids.filter((id) => roots.test(id)),
        this,
      )
      wanted = new Map([...home].map((id) => [id, startFile]))
      for (const id of first) wanted.set(id, 'page')
    },
    transformIndexHtml: {
      order: 'post',
      handler(_html, { bundle, path }) {
        if (path !== '/index.html') return []
        const file = Object.values(bundle ?? {}).find((one) => one.type === 'chunk' && one.name === startFile)
        if (!file) throw new Error('the file with the first card is missing')
        return [{ tag: 'link', attrs: { rel: 'modulepreload', crossorigin: true, href: `/${file.fileName}` } }]
      },
    },
  }
  return {
    plugin,
    codeSplitting: {
      includeDependenciesRecursively: false,
      groups: [{ debugName: 'start', name: (id: string) => wanted.get(id) ?? null }],
    },
  }
}
