/*
 * Bundles a test module with esbuild into a script for an engine in which a program's bundle has
 * already run. Each import is looked up in that program's table of module ids. A hit becomes a
 * `__r` call that fetches the running instance, while a miss is left to esbuild, which bundles its
 * own copy. The ids come from `folder`, so the script fits only the program built there.
 */
import { build, type Plugin } from 'esbuild'
import { readdirSync, readFileSync } from 'node:fs'
import { relative, resolve } from 'node:path'

/** Takes modules from the tested program where it has them, so that both share the same stores. */
const fromProgram = (ids: Record<string, number>): Plugin => ({
  name: 'program',
  setup({ onResolve, onLoad }) {
    const findModuleId = (path: string) => {
      const file = relative('.', path)
      const names = ['.ts', '.tsx', '.json', ''].flatMap((end) => [file + end, `${file}.native${end}`])
      // The first name with an id wins: `src/a` tries `src/a.ts`, then `src/a.native.ts`, then
      // `src/a.tsx`. Comparing with undefined keeps the id 0 valid.
      return names.map((name) => ids[name]).find((id) => id !== undefined)
    }
    onResolve({ filter: /^shots$/ }, () => ({ path: 'shots', namespace: 'shots' }))
    onResolve({ filter: /^[.\w@]/ }, ({ path, resolveDir, kind }) => {
      if (kind === 'entry-point') return undefined
      // A package is represented by its first listed file, whichever that is.
      const library = Object.keys(ids).find((name) => name.startsWith(`node_modules/${path}/`))
      const id = path.startsWith('.') ? findModuleId(resolve(resolveDir, path)) : library && ids[library]
      return id === undefined ? undefined : { path: String(id), namespace: 'program' }
    })
    onLoad({ filter: /./, namespace: 'program' }, ({ path }) => ({ contents: `module.exports = __r(${path})` }))
    onLoad({ filter: /./, namespace: 'shots' }, () => {
      const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter((name) =>
        name.endsWith('/shots.ts'),
      )
      const own = files.filter((name) => !name.startsWith('ui/'))
      const imports = own.map((name, index) => `import shots${index} from './src/${name}'`)
      const entries = own.map((name, index) => `'src/${name}': shots${index}`)
      // These virtual contents have no folder of their own, so `./src/…` resolves only with
      // `resolveDir`. Those imports pass through the lookup above too.
      return { contents: `${imports.join('\n')}\nexport default { ${entries.join(', ')} }`, resolveDir: '.' }
    })
  },
})

/**
 * Compiles a module of this folder into a script that runs beside the program of `folder`. The script's value are the
 * module's exports.
 */
export async function compileFor(folder: string, entry: string): Promise<string> {
  const ids = JSON.parse(readFileSync(`${folder}/index.modules.json`, 'utf8'))
  const { outputFiles } = await build({
    entryPoints: [`tests/phone/${entry}.ts`],
    bundle: true,
    write: false,
    format: 'iife',
    globalName: 'beside',
    target: 'es2022',
    plugins: [fromProgram(ids)],
    define: {
      'location.origin': '"http://localhost"',
      'localStorage.setItem': 'String',
      'localStorage.removeItem': 'String',
    },
    logLevel: 'error',
    logOverride: { 'commonjs-variable-in-esm': 'silent' },
  })
  // The bare name at the end makes the exports the script's completion value.
  return `${outputFiles![0]!.text}\nbeside`
}
