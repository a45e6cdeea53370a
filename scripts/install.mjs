import { execFileSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'

/** Lists the packages that a lock file names, each with its version; optional ones may be missing and are left out. */
const listPackages = (file) => {
  const { packages } = JSON.parse(readFileSync(file, 'utf8'))
  return Object.entries(packages).flatMap(([path, { version, optional }]) =>
    path && !optional ? `${path}@${version}` : [],
  )
}

/** Installs the packages unless those that the lock file names are there already. */
export function installPackages() {
  const installed = 'node_modules/.package-lock.json'
  if (existsSync(installed)) {
    const there = new Set(listPackages(installed))
    if (listPackages('package-lock.json').every((name) => there.has(name))) return
  }
  console.log('Installing packages (once, about half a minute) …')
  execFileSync('npm', ['ci', '--no-fund', '--no-audit', '--loglevel=error'], {
    stdio: 'inherit',
    shell: process.platform === 'win32',
  })
}
