/*
 * Finds the path of a Chromium or Chrome to launch. A first search settles it if CHROMIUM names an
 * existing file or the headless shell turns up. Otherwise root on Debian tries an install, and a
 * second search decides.
 */
import { execFileSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { delimiter, join } from 'node:path'

// The best first: the headless shell does the same with a quarter less work.
const names = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome',
]
const defaultPaths = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
  'C:\\Program Files (x86)\\Google\\Chrome\\Application\\chrome.exe',
]

const findInstalled = () => {
  // CHROMIUM overrules the search: if its path doesn't exist, PATH isn't tried.
  const named = process.env['CHROMIUM']
  if (named) return existsSync(named) ? named : undefined
  // Folders count before names: `chrome` in the first folder beats the headless shell in the
  // second.
  const onPath = (process.env['PATH'] ?? '')
    .split(delimiter)
    .flatMap((folder) => names.map((name) => join(folder, name)))
  return [...onPath, ...defaultPaths].find((path) => existsSync(path))
}

function installOnDebian() {
  console.log('Installing Chromium (once) …')
  const quiet = { stdio: ['ignore', 'ignore', 'inherit'], env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } }
  execFileSync('apt-get', ['update', '-qq'], quiet)
  execFileSync('apt-get', ['install', '-y', '-qq', names[0], 'fonts-noto-cjk'], quiet)
}

/**
 * Matches the whole line, so a system with `ID=ubuntu` and `ID_LIKE=debian` doesn't count.
 */
const isDebian = () => existsSync('/etc/os-release') && /^ID=debian$/m.test(readFileSync('/etc/os-release', 'utf8'))

/** Finds the browser for the journeys. On Debian it installs the quickest one, where that is allowed. */
export function findBrowser() {
  const found = findInstalled()
  if (found && (process.env['CHROMIUM'] || found.endsWith(names[0]))) return found
  // Windows has no `getuid`, hence the `?.`.
  if (process.getuid?.() === 0 && isDebian())
    try {
      installOnDebian()
    } catch (error) {
      // With another browser found, a failed install is no obstacle.
      if (!found) throw error
    }
  const installed = findInstalled()
  if (!installed) throw new Error('The browser journeys need Chromium or Chrome: install it, or name it in CHROMIUM')
  return installed
}
