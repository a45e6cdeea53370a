import { infraredSettings } from '../../src/core/config/infrared'
import { brands, findCandidates, findRemote, getKit, isBlasterOnline } from '../cloud/infrared'
import type { NativeCall, NativeFile } from '../http/sim'
import { getAir } from './wifi/Air'

/** The answer that never comes. */
const silence = new Promise<never>(() => undefined)
const learnTime = 2000

/** Sends an infrared code, unless the blaster is offline. */
function sendCode({ world, args: [code] }: NativeCall) {
  if (!isBlasterOnline(world, code)) return { error: 1 }
  getKit(world).sent.unshift(code)
  return { error: 0 }
}

/** A blaster that is added when the phone's infrared kit (`YkInfraredReactModule`) sends it the home Wi-Fi. */
const newBlaster = { macAddress: 'a4:cf:12:fe:01:99', productName: '小苹果2' }
const joiningTime = 2000

/** The phone's kit for infrared remotes, which adds blasters and sends codes. */
const file: NativeFile = {
  YkInfraredReactModule: {
    /** Sends the home Wi-Fi to the new blaster, until that has joined it. */
    async startConfig({ world, host, args: [wifi] }) {
      getAir(world).blasterCalls.add(host)
      await world.clock.pause(joiningTime)
      return getAir(world).canJoinHome(wifi) ? newBlaster : silence
    },
    /** Stops sending the home Wi-Fi. */
    stopConfig: ({ world, host }) => void getAir(world).blasterCalls.delete(host),
    /** Makes the new blaster usable. */
    activate: ({ args: [{ macAddress }] }) => macAddress === newBlaster.macAddress,
    /** Signs the user in at the kit's own service. */
    login({ world, args: [account, password] }) {
      const { signIn } = getKit(world)
      if (signIn === 'silent') return silence
      const isLoginSuccess = !signIn && account.startsWith('yk_') && password === infraredSettings.password
      return { isInitSuccess: true, isLoginSuccess }
    },
    /** The brands of appliances that the kit knows. */
    getDeviceBrandList: () => ({ brandArray: brands }),
    /** The remotes that may fit the user's appliance. */
    getMatchRemoteControlList: ({ args: [query] }) => ({ matchRemoteControlArray: findCandidates(query) }),
    /** All codes of a remote. */
    getRemoteControl: ({ args: [{ rid }] }) => ({ remoteControl: findRemote(rid) }),
    sendInfraredCMD: sendCode,
    /** Sends a code of a remote that the user is trying out. */
    sendInfraredCMDInTest: sendCode,
    /** Turns the blaster's night light on or off. */
    sendNightLight: () => ({ error: 0 }),
    /** Waits for a key of another remote, and returns its code. */
    startLearn({ world }) {
      const kit = getKit(world)
      if (kit.learn === 'silent') return silence
      return new Promise((done) => {
        const fail = () => done({ dataStatus: 'DATA_LEARNING_FAILED', data: '' })
        const code = `01learned-${Math.random().toString(16).slice(2, 8)}`
        const finish = () => (kit.learn ? fail() : done({ dataStatus: 'DATA_LEARNING_SUCCESS', data: code }))
        const cancel = world.clock.after(learnTime, finish)
        kit.stopLearning = () => {
          cancel()
          fail()
        }
      })
    },
    /** Stops waiting for a key. */
    learnStop: ({ world }) => getKit(world).stopLearning?.(),
  },
}
export default file
