import { demoAccount } from './homes/demo'
import { serve } from './serve'
import { homeNetworks } from './world/homeNetworks'
import { verificationCode } from './world/World'

const defaultPort = 5173

/** Starts the simulator on the usual port, or on another one if that is in use. */
async function start() {
  const port = Number(process.env['PORT'] ?? defaultPort)
  try {
    return await serve({ port, built: process.env['BUILT'] })
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error
    return serve({ port: 0, built: process.env['BUILT'] }) // another program uses the default port
  }
}

const { url } = await start()
const [wifi] = homeNetworks
console.log(`
  Orvane is ready: ${url}

  Sign in with  ${demoAccount.email}
  Password      ${demoAccount.password}

  A new account gets the code ${verificationCode} by email or text message
  New devices join the Wi-Fi “${wifi.ssid}” with the password ${wifi.password}
`)
