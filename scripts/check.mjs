// npm run check [-- folder or file …]: types, lint, format and unit tests of everything, or of these folders alone
import { installPackages } from './install.mjs'
import { run, step } from './run.mjs'

installPackages()
const folders = process.argv.slice(2).map((folder) => folder.replace(/^\.\//, '').replace(/\/$/, ''))
const own = (line) => folders.some((folder) => line.startsWith(folder))

/** The type checker always reads the whole program; work in other folders must not disturb who looks at one. */
async function types() {
  const result = await run('tsc', ['--pretty', 'false'], { quiet: true })
  if (!folders.length || result.ok) return result
  let keep = false
  const lines = result.text.split('\n').filter((line) => (/^\s/.test(line) ? keep : (keep = own(line))))
  return { ok: !lines.length, text: lines.join('\n') }
}

const quick = [
  step('types', types),
  step('lint', () => run('oxlint', ['-c', 'oxlint.config.mjs', '--quiet', ...folders], { quiet: true })),
  step('format', () => run('oxfmt', ['--check', ...(folders.length ? folders : ['.'])], { quiet: true })),
]
const tests = step('unit tests', () =>
  run('vitest', ['run', '--project', 'logic', '--project', 'components', '--passWithNoTests', ...folders], {
    quiet: true,
  }),
)
const results = await Promise.all([...quick, tests])
process.exitCode = results.every(Boolean) ? 0 : 1
