import { execFileSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

// The one without windows does the same with a quarter less work.
const names = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome',
]
const usualPlaces = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
  'C:\\Program Files (x86)\\Google\\Chrome\\Application\\chrome.exe',
]

const search = () => {
  const named = process.env['CHROMIUM']
  if (named) return existsSync(named) ? named : undefined
  const onPath = (process.env['PATH'] ?? '')
    .split(delimiter)
    .flatMap((folder) => names.map((name) => join(folder, name)))
  return [...onPath, ...usualPlaces].find((path) => existsSync(path))
}

function install() {
  console.log('Installing Chromium (once) …')
  const quiet = { stdio: ['ignore', 'ignore', 'inherit'], env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } }
  execFileSync('apt-get', ['update', '-qq'], quiet)
  execFileSync('apt-get', ['install', '-y', '-qq', names[0], 'fonts-noto-cjk'], quiet)
}

/**
 * The browser for the journeys. Where there is none and Debian's package may be installed, it is; a machine that does
 * nothing but check gets it beside a slower one, too.
 */
export function findBrowser() {
  const found = search()
  const isSlow = found && !process.env['CHROMIUM'] && !found.endsWith(names[0])
  if (found && !(isSlow && process.env['CI'])) return found
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get'))
    try {
      install()
    } catch (error) {
      if (!found) throw error
    }
  const installed = search()
  if (!installed) throw new Error('The browser journeys need Chromium or Chrome: install it, or name it in CHROMIUM')
  return installed
}
