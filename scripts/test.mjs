// npm test: everything that must hold before a change lands
// npm test -- journeys [name …]: the browser journeys alone; with LAG=400 before it, in a world whose answers take that long
import { execFile, spawn } from 'node:child_process'
import { rm } from 'node:fs/promises'
import { availableParallelism } from 'node:os'
import { promisify, stripVTControlCharacters } from 'node:util'
import { findBrowser } from './browser.mjs'
import { installPackages } from './install.mjs'
import { makeApp } from './makeApp.mjs'
import { runStep, runTool } from './run.mjs'

const execute = promisify(execFile)
const output = { maxBuffer: 1e8 }
/** Runs the quick check of the whole project. Returns whether it has passed. */
const check = () =>
  new Promise((done) => {
    spawn(process.execPath, ['scripts/check.mjs', '--all'], { stdio: 'inherit' }).on('close', (code) =>
      done(code === 0),
    )
  })

/**
 * How many journeys run at once: a few more than processors, as journeys often wait. With many more they'd miss their
 * time limits.
 */
const workers = process.env.WORKERS ?? Math.ceil(availableParallelism() * 1.5)
/** The names and times of the slowest browser tests, for the last line. */
let slowestJourneys = ''

/** Runs these files with tests in the browser, so many at once; without files all of them. */
const tryJourneys = (files, atOnce) =>
  runTool('vitest', ['run', '--project', 'browser', `--maxWorkers=${atOnce}`, ...files], {
    quiet: true,
    env: { CHROMIUM: browser },
  })

/**
 * Runs the tests in the browser, and notes which were the slowest. On a busy machine one may come too late, so up to three
 * files that have failed get a second try. The step's line names them: one that comes back there has a fault.
 */
async function runJourneys() {
  const files = names.map((name) => `tests/journeys/${name}`)
  const first = await tryJourneys(files, workers)
  const text = stripVTControlCharacters(first.text)
  slowestJourneys = [...text.matchAll(/journeys\/(\w+)\.test\.ts \(.*\) (\d+)ms/g)]
    .map(([, name, time]) => ({ name, seconds: Math.round(time / 1000) }))
    .sort((one, other) => other.seconds - one.seconds)
    .slice(0, 3)
    .map(({ name, seconds }) => `${name} ${seconds} s`)
    .join(', ')
  const failures = text.matchAll(/^ FAIL .*?(tests\/journeys\/\w+\.test\.ts)/gm)
  const failed = [...new Set([...failures].map(([, file]) => file))]
  if (first.ok || !failed.length || failed.length > 3) return first
  const second = await tryJourneys(failed, 3)
  return { ok: second.ok, text: first.text + second.text, note: `second try for ${failed.join(', ')}` }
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

/** Runs a script with Node; returns its output if it fails. */
const runNode = async (...args) => {
  try {
    await execute(process.execPath, args, output)
    return { ok: true }
  } catch ({ stdout, stderr, message }) {
    return { ok: false, text: `${stdout}${stderr}` || message }
  }
}
/** Makes the program for Android or iOS beside the quick check, and tries its pages beside the journeys. */
const testPhoneProgram = async (system, checked) => {
  const bundled = await runStep(`program for ${system}`, () => runNode('scripts/bundle-phone.mjs', system))
  await checked
  return (
    bundled && runStep(`walk through it, ${system}`, () => runNode('--import', 'tsx', 'tests/phone/start.ts', system))
  )
}
/** The folder with the app that was built for the journeys. */
let builtApp = ''
/** Builds the app for the journeys beside the quick check. */
async function makeAppAhead() {
  if (process.env.BUILT) return { ok: true }
  const { folder, ...result } = await makeApp()
  builtApp = folder
  if (result.ok) process.env.BUILT = folder
  return result
}
const checked = part ? undefined : check()
const phones = part ? [] : ['android', 'ios'].map((system) => testPhoneProgram(system, checked))
const results = part ? [] : await Promise.all([checked, runStep('app for the browser', makeAppAhead)])
results.push(...(await Promise.all([...phones, runStep('browser journeys', runJourneys)])))
if (slowestJourneys) console.log(`  longest: ${slowestJourneys}`)
if (builtApp) await rm(builtApp, { recursive: true })
const failed = results.filter((ok) => !ok).length
console.log(`${results.length - failed} passed, ${failed} failed`)
process.exitCode = failed ? 1 : 0
