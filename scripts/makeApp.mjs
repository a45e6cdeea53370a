import { mkdtemp } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { runTool } from './run.mjs'

/** Builds the app for browsers, into a new folder, so that several runs can go on in one checkout. The caller removes it. */
export async function makeApp() {
  const folder = await mkdtemp(join(tmpdir(), 'orvane-'))
  const args = ['build', '--outDir', folder, '--emptyOutDir', '--bypass-lock', '--logLevel', 'warn']
  const env = { NODE_ENV: 'production' } // else the "test" of a test runner bundles the development build of React
  return { folder, ...(await runTool('vite', args, { quiet: true, env })) }
}
