import { spawn } from 'node:child_process'

/** Folders whose tests draw every type of device, several times over. */
export const allTypes = ['tests/editors', 'tests/oddRecords', 'tests/promises']

const bin = (name) => `node_modules/.bin/${name}`

/** Runs a tool of this project and answers what it printed and whether it was content. */
export function run(tool, args, { quiet = false, env = {} } = {}) {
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

/** One step of a longer run: its name, its time, what there is to add, and what it printed if it failed. */
export async function step(name, work) {
  const started = Date.now()
  const { ok, text, note } = await work()
  console.log(`${ok ? '✓' : '✗'} ${name} (${((Date.now() - started) / 1000).toFixed(1)} s)${note ? `: ${note}` : ''}`)
  if (!ok && text) console.log(text.trim())
  return ok
}
