// npm test: everything that must hold before a change lands
import { execFileSync } from 'node:child_process'
import { findBrowser } from './browser.mjs'
import { installPackages } from './install.mjs'
import { run, step } from './run.mjs'

const node = (script, ...args) => {
  try {
    execFileSync(process.execPath, [script, ...args], { stdio: 'inherit' })
    return true
  } catch {
    return false
  }
}

installPackages()
let browser
try {
  browser = findBrowser()
} catch (error) {
  console.error(error.message)
  process.exit(1)
}

const results = [node('scripts/check.mjs'), node('scripts/bundle-phone.mjs', 'android')]
results.push(
  await step('browser journeys', () =>
    run('vitest', ['run', '--project', 'browser', '--maxWorkers=4'], { quiet: true, env: { CHROMIUM: browser } }),
  ),
)
const failed = results.filter((ok) => !ok).length
console.log(`${results.length - failed} passed, ${failed} failed`)
process.exitCode = failed ? 1 : 0
