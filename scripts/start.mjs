// npm start: the app in the browser, with a simulated home behind it
import { spawn } from 'node:child_process'
import { installPackages } from './install.mjs'

installPackages()
const child = spawn(process.execPath, ['--import', 'tsx', 'simulator/main.ts'], { stdio: 'inherit' })
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => child.kill(signal))
child.on('exit', (code) => (process.exitCode = code ?? 0))
