// npm run check [-- folder or file …]: types, lint, format and unit tests of everything, or of these folders alone; with
// --all also the tests that try every type of device, which `npm test` adds
import { readdirSync } from 'node:fs'
import { installPackages } from './install.mjs'
import { allTypes, runStep, runTool } from './run.mjs'

installPackages()
const { checkTranslations } = await import('./translations.mjs') // needs the packages
const hasAll = process.argv.includes('--all')
const folders = process.argv
  .slice(2)
  .filter((one) => one !== '--all')
  .map((folder) => folder.replace(/^\.\//, '').replace(/\/$/, ''))
/** Whether a line of output is about one of the wanted folders. */
const own = (line) => folders.some((folder) => line.startsWith(folder))

/**
 * Checks the types. The type checker always reads the whole program: errors outside of the wanted folders don't fail
 * the check, but they are counted, as a change here may have caused them.
 */
async function types() {
  const result = await runTool('tsc', ['--pretty', 'false'], { quiet: true })
  if (!folders.length || result.ok) return result
  let keep = false
  const lines = result.text.split('\n').filter((line) => (/^\s/.test(line) ? keep : (keep = own(line))))
  const others = result.text.split('\n').filter((line) => /: error TS/.test(line) && !own(line))
  const note = others.length ? `${others.length} errors in other folders, the first in ${others[0].split('(')[0]}` : ''
  return { ok: !lines.length, text: lines.join('\n'), note }
}

/** Tests of all device types together, and of their places in the simulated home. */
const catalogue = ['src/families/types.test.tsx', 'tests/localTypes.test.tsx', 'tests/simulatedSensors.test.tsx']
/** Tests of rules that concern several folders. */
const acrossFolders = readdirSync('tests')
  .filter((name) => /\.test\.tsx?$/.test(name))
  .map((name) => `tests/${name}`)
const isBelow = (parent) => folders.some((folder) => `${folder}/`.startsWith(`src/${parent}/`))
const shared = [
  ...(isBelow('families') ? catalogue : []),
  ...(isBelow('things') || isBelow('features') ? acrossFolders : []),
]
const tested = [...new Set([...folders, ...shared])]

/** Counts the English texts that some languages lack, as they are new or have changed. Those languages show the English one. */
async function translations() {
  const results = await checkTranslations([], folders.length ? own : undefined)
  const lacking = results.filter(({ missing }) => missing.length)
  const texts = new Set(lacking.flatMap(({ missing }) => missing.map(({ key }) => key)))
  const unused = new Set(results.flatMap((result) => result.unused))
  const notes = []
  if (texts.size) {
    const lack = texts.size === 1 ? '1 text lacks' : `${texts.size} texts lack`
    notes.push(`${lack} ${lacking.length} languages: \`node scripts/translations.mjs\` lists them`)
  }
  if (unused.size) notes.push(`unused translations: ${[...unused].join('; ')}`)
  const broken = results.flatMap(({ language, differing }) =>
    differing.map(({ key }) => `${language}: ${key} has other placeholders or line breaks than the English text`),
  )
  return { ok: !broken.length, text: broken.join('\n'), note: notes.join('; ') }
}

const quick = [
  runStep('translations', translations),
  runStep('types', types),
  runStep('lint', () => runTool('oxlint', ['-c', 'oxlint.config.mjs', '--quiet', ...folders], { quiet: true })),
  runStep('format', () => runTool('oxfmt', ['--check', ...(folders.length ? folders : ['.'])], { quiet: true })),
]
/** Tests that take longer than all others together, as they try every type of device. */
const excluded = folders.length || hasAll ? [] : allTypes.flatMap((path) => ['--exclude', `${path}/**`])
/** In MB for each worker. Without a limit it keeps far more than it uses; the largest test file needs half of this. */
const lessMemory = { NODE_OPTIONS: `${process.env.NODE_OPTIONS ?? ''} --max-old-space-size=1000` }
const tests = runStep('unit tests', () =>
  runTool(
    'vitest',
    ['run', '--project', 'logic', '--project', 'components', '--passWithNoTests', ...excluded, ...tested],
    {
      quiet: true,
      env: lessMemory,
    },
  ),
)
const results = await Promise.all([...quick, tests])
process.exitCode = results.every(Boolean) ? 0 : 1
