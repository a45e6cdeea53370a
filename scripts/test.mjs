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

/** Journeys that stumble while others load the machine get one more try, by themselves and in a new world. */
async function takeJourneys() {
  const take = (...args) =>
    run('vitest', ['run', '--project', 'browser', ...args], { quiet: true, env: { CHROMIUM: browser } })
  const all = await take('--maxWorkers=4')
  const stumbled = [
    ...new Set([...all.text.matchAll(/FAIL.*?(tests\/journeys\/\w+\.test\.ts)/g)].map(([, file]) => file)),
  ]
  if (all.ok || !stumbled.length || stumbled.length > 4) return all
  console.log(`Once more, alone: ${stumbled.join(', ')}`)
  const alone = await take('--maxWorkers=1', ...stumbled)
  return { ok: alone.ok, text: `${all.text}\n${alone.text}` }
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
results.push(await step('browser journeys', takeJourneys))
const failed = results.filter((ok) => !ok).length
console.log(`${results.length - failed} passed, ${failed} failed`)
process.exitCode = failed ? 1 : 0
