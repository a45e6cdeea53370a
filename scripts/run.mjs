import { spawn } from 'node:child_process'

/** Folders whose tests render every type of device, several times over. The quick check leaves them out. */
export const allTypes = ['tests/borrowed', 'tests/editors', 'tests/oddRecords', 'tests/promises', 'tests/quickPresses']

const bin = (name) => `node_modules/.bin/${name}`

/** Runs a tool of this project. Returns what it has printed, and whether it has succeeded. */
export function runTool(tool, args, { quiet = false, env = {} } = {}) {
  return new Promise((done) => {
    const child = spawn(bin(tool), args, {
      stdio: ['ignore', 'pipe', 'pipe'],
      shell: process.platform === 'win32',
      env: { ...process.env, ...env },
    })
    let text = ''
    for (const stream of [child.stdout, child.stderr])
      stream.on('data', (data) => {
        text += data
        if (!quiet) process.stdout.write(data)
      })
    child.on('close', (code) => done({ ok: code === 0, text }))
  })
}

/** Runs a step, and prints its name, its time and its note; also its output if it failed. */
export async function runStep(name, work) {
  const started = Date.now()
  const { ok, text, note } = await work()
  console.log(`${ok ? '✓' : '✗'} ${name} (${((Date.now() - started) / 1000).toFixed(1)} s)${note ? `: ${note}` : ''}`)
  if (!ok && text) console.log(text.trim())
  return ok
}
