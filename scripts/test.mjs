// npm test: everything that must hold before a change lands
// npm test -- journeys [name …]: the browser journeys alone; with LAG=400 before it, in a world whose answers take that long
import { execFile, execFileSync } from 'node:child_process'
import { availableParallelism } from 'node:os'
import { promisify, stripVTControlCharacters } from 'node:util'
import { findBrowser } from './browser.mjs'
import { installPackages } from './install.mjs'
import { run, step } from './run.mjs'

const execute = promisify(execFile)
const output = { maxBuffer: 1e8 }
const node = (script, ...args) => {
  try {
    execFileSync(process.execPath, [script, ...args], { stdio: 'inherit' })
    return true
  } catch {
    return false
  }
}

const workers = process.env.WORKERS ?? availableParallelism() // more make each journey later, and the whole no quicker
let longest = ''

async function takeJourneys() {
  const files = names.map((name) => `tests/journeys/${name}`)
  const { ok, text } = await run('vitest', ['run', '--project', 'browser', `--maxWorkers=${workers}`, ...files], {
    quiet: true,
    env: { CHROMIUM: browser },
  })
  longest = [...stripVTControlCharacters(text).matchAll(/journeys\/(\w+)\.test\.ts \(.*\) (\d+)ms/g)]
    .map(([, name, time]) => ({ name, seconds: Math.round(time / 1000) }))
    .sort((one, other) => other.seconds - one.seconds)
    .slice(0, 3)
    .map(({ name, seconds }) => `${name} ${seconds} s`)
    .join(', ')
  return { ok, text }
}

const [part, ...names] = process.argv.slice(2)
if (part && part !== 'journeys') {
  console.error(`There is no part “${part}”, only “journeys”`)
  process.exit(1)
}
installPackages()
let browser
try {
  browser = findBrowser()
} catch (error) {
  console.error(error.message)
  process.exit(1)
}

/** Makes the program for a phone and walks through it. */
const takePhone = (system) =>
  step(`program for ${system}`, async () => {
    try {
      await execute(process.execPath, ['scripts/bundle-phone.mjs', system], output)
      await execute(process.execPath, ['--import', 'tsx', 'tests/phone/start.ts', system], output)
      return { ok: true }
    } catch ({ stdout, stderr, message }) {
      return { ok: false, text: `${stdout}${stderr}` || message }
    }
  })
const results = part ? [] : [node('scripts/check.mjs'), ...(await Promise.all(['android', 'ios'].map(takePhone)))]
results.push(await step('browser journeys', takeJourneys))
if (longest) console.log(`  longest: ${longest}`)
const failed = results.filter((ok) => !ok).length
console.log(`${results.length - failed} passed, ${failed} failed`)
process.exitCode = failed ? 1 : 0
