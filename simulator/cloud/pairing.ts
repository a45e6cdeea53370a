import { createHash } from 'node:crypto'
import { type Answer, type Call, type CloudFile, ok, refuse } from '../http/Api'
import { infraredSettings } from '../../src/core/config/infrared'
import { newPartnerCameras } from '../native/cameras/partnerKit'
import { type Air, getAir, type Request } from '../native/wifi/Air'
import { factoryPassword, type NewDevice } from '../native/wifi/newDevices'
import type { Params, SimThing } from '../world/types'

/** The answer that never comes. */
const silence = new Promise<Answer>(() => undefined)

/** Wraps a request's handler: the panel can set a fault in place of its answer. */
const withFault =
  (request: Request, work: (call: Call, air: Air) => Answer) =>
  (call: Call): Answer | Promise<Answer> => {
    const air = getAir(call.world)
    const fault = air.faults.get(request)
    if (fault === 'silent') return silence
    if (fault === 500) return { ...refuse(fault), httpStatus: fault }
    return fault ? refuse(fault, 'refused on the panel') : work(call, air)
  }

/** The new device with this id, if the cloud has its factory record. */
const findNewDevice = (air: Air, id: string): NewDevice | undefined =>
  air.devices.find(({ deviceid, isUnknown }) => deviceid === id && !isUnknown)

/** Adds a new device to the user's current home. */
function addDevice({ world, account }: Call, device: Pick<NewDevice, 'deviceid' | 'name' | 'uiid'> & object): SimThing {
  const home = world.findHome(account, account.currentFamilyId!)!
  return world.addThing(home, { online: false, ...device })
}

/** The `type` of requests that add a partner's camera. */
const partnerCameraType = 4
/** The answer to a request that has added a partner's device. */
const toPartnerAnswer = ({ itemData }: SimThing): Answer => ok({ thingList: [{ itemType: 1, itemData }] })
/** Adds a camera that a partner company's software has found. The second one belongs to another account. */
function addPartnerCamera(call: Call, device: Params): Answer {
  const { partnerInfo, miruiDeviceName: name } = device
  if (partnerInfo.sn === newPartnerCameras[1]!.sn) return refuse(30004, 'added by somebody')
  const params = { partnerDevice: { partnerInfo: [{ partnerInfo }] } }
  const isIt = ({ itemData }: SimThing) =>
    itemData['params'].partnerDevice?.partnerInfo?.[0]?.partnerInfo?.sn === partnerInfo.sn
  const known = call.world.things.find(isIt)
  return toPartnerAnswer(known ?? addDevice(call, { uiid: 62, name, params, online: true } as never))
}
/** Adds an infrared blaster, or returns the one that was added before. */
function addBlaster(call: Call, { macAddress, ir_device_type }: Params): Answer {
  const isIt = ({ itemData }: SimThing) => itemData['params'].macAddress === macAddress && !itemData['params'].parentid
  const params = { macAddress, ir_device_type }
  const known = call.world.things.find(isIt)
  return toPartnerAnswer(known ?? addDevice(call, { uiid: 88, name: 'New blaster', params, online: true } as never))
}

/** The codes that phones show to a camera, and since when. */
const shownCodes = new Map<string, number>()
/** A camera needs so long to read a code, in ms. */
const readingTime = 5000

/** Answers the requests with which devices are added. */
const pairing: CloudFile = (api) => {
  // Creates the key for a QR code that the phone shows to a new camera.
  api.on('POST', 'QR_CODE_PAIR_KEY', ({ world }) => {
    const key = world.createId()
    shownCodes.set(key, world.clock.now())
    return ok({ key })
  })
  // Returns the camera that has read this QR code, once it is added.
  api.on('GET', 'QR_CODE_PAIR_POLLING', (call) => {
    const { world, fields } = call
    const begun = shownCodes.get(fields['key'])
    const camera = getAir(world).devices.find(({ learnsBy }) => learnsBy === 'code')
    if (!begun || !camera || camera.fault || world.clock.now() - begun < readingTime) return ok([])
    const { deviceid, uiid, did } = camera
    const name = `Camera ${deviceid.slice(-4)}`
    const params = { partnerDevice: { did, ezVedioSerial: did, p2pPasswd: 'by code' } }
    if (camera.owner) return ok([{ deviceid, result: 30005 }])
    if (!world.findThing(deviceid)) addDevice(call, { deviceid, uiid, name, params, online: true } as never)
    return ok([{ deviceid, name, result: 0 }])
  })
  // Adds a hub by the QR code on its screen.
  api.on(
    'POST',
    'ADD_BY_LOGIN_THROUGH_QRCODE',
    withFault('hub', (call) => {
      const { deviceid, qrcodeKey } = call.fields
      if (qrcodeKey !== 'key204') return ok({ status: 'addFailed' })
      const known = call.world.findThing(deviceid)
      const { itemData } = known ?? addDevice(call, { deviceid, uiid: 204, name: 'Den hub', online: true } as never)
      return ok({ status: 'addSucceed', deviceInfo: { itemData } })
    }),
  )
  // Returns what the factory has stored about a new device, such as its type and name.
  api.on(
    'GET',
    'DEVICE_FB_INFO',
    withFault('factory', ({ fields, request }, air) => {
      const device = findNewDevice(air, fields['deviceid'])
      if (!device) return refuse(30011, 'nothing is known of this device')
      const { uiid, name, pairMode, secretKey, guide } = device
      const pairingGuideUrl = guide && `http://${request.headers.host}${guide}`
      const product = { uiid: String(uiid), productFullName: name, pairMode, ...(pairMode && { secretKey }) }
      return ok({ ...product, ...(guide && { pairingGuideUrl, defaultLang: 'en', availableLangs: ['en'] }) })
    }),
  )
  // Adds a new device to the account. `digest` proves that the app has read the device’s key.
  api.on(
    'POST',
    'DEVICE_ADD',
    withFault('register', (call, air) => {
      const { deviceid, digest } = call.fields
      const device = findNewDevice(air, deviceid)
      if (!device) return refuse(30012, 'no factory information')
      if (
        digest !==
        createHash('sha256')
          .update(deviceid + device.apikey)
          .digest('hex')
      )
        return refuse(30013, 'digest')
      const known = call.world.findThing(deviceid)
      const owner = device.owner ?? known?.itemData['apikey']
      if (owner && owner !== call.account.apikey) return refuse(30011, 'bound already')
      device.owner = call.account.apikey
      const { name, uiid, apikey } = device
      const { itemData } = known ?? addDevice(call, { deviceid, name, uiid })
      air.bringOnline(device)
      return ok({ itemData: { name, apikey, devicekey: itemData['devicekey'], extra: { uiid } } })
    }),
  )
  // Adds another maker’s device: a camera or an infrared blaster.
  api.on(
    'POST',
    'ADD_THIRD_PARTNER',
    withFault('partner', (call, air) => {
      const { accessToken, type, partnerDevice } = call.fields
      if (type === partnerCameraType) return addPartnerCamera(call, partnerDevice[0])
      if (type === infraredSettings.partnerType) return addBlaster(call, partnerDevice[0])
      const camera = air.devices.find(({ did }) => did === accessToken)
      if (!camera) return refuse(30006, 'no such model')
      const isThere = call.world.findThing(camera.deviceid) && camera.password !== factoryPassword
      if (isThere || camera.owner) return refuse(30005, 'added before')
      const { deviceid, uiid } = camera
      const name = `Camera ${deviceid.slice(-4)}`
      const p2pPasswd = createHash('md5').update(`${deviceid}${Date.now()}`).digest('hex').slice(0, 8)
      const params = { partnerDevice: { did: accessToken, ezVedioSerial: accessToken, p2pPasswd } }
      const known = call.world.findThing(deviceid)
      if (known) Object.assign(known.itemData['params'], params)
      const { itemData } = known ?? addDevice(call, { deviceid, uiid, name, params, online: true } as never)
      return ok({
        thingList: [{ itemType: 1, itemData: { deviceid, devicekey: itemData['devicekey'], name, params } }],
      })
    }),
  )
  // Adds a device whose own QR code the user has scanned.
  api.on('POST', 'ADD_SCANNED_DEVICE', (call) => {
    const { deviceid, name, familyid, roomid } = call.fields
    if (call.world.findThing(deviceid) || deviceid === '1000c0de03')
      return refuse(30007, 'added by somebody', { masterAccount: 'eu@orvane.test' })
    const { itemData } = addDevice(call, { deviceid, name, uiid: 1, online: true } as never)
    if (familyid) itemData['family'] = { familyid, roomid }
    else if (roomid) itemData['family'].roomid = roomid
    return ok()
  })

  // Returns the address to which the app uploads a file. The next handler receives the file.
  api.on(
    'POST',
    'UPLOAD_SLOT',
    withFault('upload', ({ request, region, fields }) =>
      ok({ url: `http://${request.headers.host}/region/${region}/bucket`, fields: { key: fields['name'] } }),
    ),
  )
  api.onPath('POST', '/bucket', ({ fields, world, request }) => {
    const [, name = ''] = /name="key"\r?\n\r?\n([^\r\n]*)/.exec(fields['form']) ?? []
    getAir(world).uploads.push(name)
    world.tell('bucket', { name, request, form: fields['form'] })
    return ok()
  })
}

export default pairing
