import { Permission, type PermissionAnswer, type PermissionsModule } from '../permissions'
import { phone } from '../phone'
import { checkOnPanel, requestOnPanel } from './phoneAnswers'

const askForMedia = async (what: MediaStreamConstraints) => {
  const stream = await navigator.mediaDevices.getUserMedia(what)
  for (const track of stream.getTracks()) track.stop()
}
export const getPosition = () =>
  new Promise<{ latitude: number; longitude: number }>((done, fail) =>
    navigator.geolocation.getCurrentPosition(
      ({ coords: { latitude, longitude } }) => done({ latitude, longitude }),
      fail,
      { timeout: 10_000 },
    ),
  )

/**
 * The permissions for what the app really uses of the browser. All others count as granted, such as Android's precise
 * location: it only serves to find Wi-Fi networks and devices, and those are simulated.
 */
const browserPermissions: { names: RegExp; query: string; ask(): Promise<unknown> }[] = [
  { names: /CAMERA/, query: 'camera', ask: () => askForMedia({ video: true }) },
  { names: /RECORD_AUDIO|MICROPHONE/, query: 'microphone', ask: () => askForMedia({ audio: true }) },
  { names: /COARSE_LOCATION|LOCATION_WHEN_IN_USE/, query: 'geolocation', ask: getPosition },
]
const answers: Record<PermissionState, PermissionAnswer> = { granted: 'granted', denied: 'blocked', prompt: 'denied' }

const android12 = 31
/** Whether the simulated phone's Android is too old to have this permission. */
const isTooNew = (permission: string): boolean =>
  phone.isAndroid && phone.apiLevel < android12 && permission.startsWith('android.permission.BLUETOOTH_')

const check = async (permission: string): Promise<PermissionAnswer> =>
  isTooNew(permission) ? 'unavailable' : checkSetting(permission)
/** The answer of the simulator's panel or, if that has none, of the browser. */
const checkSetting = async (permission: string): Promise<PermissionAnswer> =>
  (await checkOnPanel(permission)) ?? checkInBrowser(permission)
const request = async (permission: string): Promise<PermissionAnswer> =>
  (await requestOnPanel(permission)) ?? requestInBrowser(permission)

async function checkInBrowser(permission: string): Promise<PermissionAnswer> {
  const question = browserPermissions.find(({ names }) => names.test(permission))
  if (!question || !globalThis.navigator?.permissions) return 'granted'
  const status = await navigator.permissions.query({ name: question.query as PermissionName }).catch(() => undefined)
  return answers[status?.state ?? 'prompt'] // some browsers don't say before they ask
}

async function requestInBrowser(permission: string): Promise<PermissionAnswer> {
  const answer = await checkInBrowser(permission)
  if (answer !== 'denied') return answer
  try {
    await browserPermissions.find(({ names }) => names.test(permission))?.ask()
    return 'granted'
  } catch (error) {
    // every phone has both; without one the stand-ins show and hear nothing
    return (error as Error).name === 'NotFoundError' ? 'granted' : checkInBrowser(permission)
  }
}

const { ACCESS_FINE_LOCATION: precise, ACCESS_COARSE_LOCATION: approximate } = Permission.android

/** Makes a function that checks or requests several permissions, one after the other. */
const forSeveral =
  (answer: typeof check) =>
  async <P extends string>(permissions: P[]): Promise<Record<P, PermissionAnswer>> => {
    const found = {} as Record<P, PermissionAnswer>
    // as on Android, who allows the precise location allows the approximate one, too
    const includesPrecise = permissions.some((permission) => permission === precise)
    for (const permission of permissions)
      // one question at a time
      found[permission] = await answer(includesPrecise && permission === approximate ? precise : permission)
    return found
  }

export const permissionsStandIn: PermissionsModule = {
  check,
  request,
  checkMultiple: forSeveral(check),
  requestMultiple: forSeveral(request),
  checkNotifications: () => check('NOTIFICATIONS'),
  requestNotifications: () => request('NOTIFICATIONS'),
}
