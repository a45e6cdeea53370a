/*
 * Sets up the sharing screens for pictures, each with sample data under a name that starts with
 * the screen's own. An entry gets the phone, collects the parameters its screen needs and opens
 * it; some then press on to reach a further state. Entries about existing shares take their device
 * and receiver from DeviceShareStore, the others mostly use one lamp found by name. The partners'
 * entries are spread in last, so they would win over an equal name here.
 */
import type { ShotPhone, Shots } from '../../ui/gallery/shots'
import { SHARE_TYPE } from './devices/cards'
import { DeviceShareStore, defaultTerms } from './devices/DeviceShareStore'
import { partnerShots } from './partners/samples'

const lamp = 'Porch light'
/**
 * One day in milliseconds (24 × 60 × 60 × 1000), counted from the call, so the end date still lies
 * ahead whenever the picture is taken.
 */
const tomorrow = () => Date.now() + 86_400_000

/** A device that the user shares, and one of its receivers. */
const findSharedDevice = async (): Promise<{ deviceid: string; apikey: string }> => {
  // The list is searched only after this read has finished.
  await DeviceShareStore.read()
  // Skips devices whose receivers are missing or an empty list. The sample data must hold at least
  // one shared device, or the next line throws.
  const thing = DeviceShareStore.allDeviceList.find(({ shareToUsers }) => shareToUsers?.length)!
  return { deviceid: thing.deviceid, apikey: thing.shareToUsers![0]!['apikey'] }
}
const offerLamp = ({ thing }: ShotPhone) => ({ thing: thing(lamp), expiredAt: tomorrow(), authority: false })

const shots: Shots = {
  'DevicesShareScreen received': (phone) => phone.open('DevicesShareScreen', { tabIndex: 1 }),
  async ShareDeviceToUserListScreen(phone) {
    const { deviceid } = await findSharedDevice()
    const thing = DeviceShareStore.allDeviceList.find((one) => one.deviceid === deviceid)!
    phone.open('ShareDeviceToUserListScreen', { thing })
  },
  DeviceShareManage: async (phone) => phone.open('DeviceShareManage', await findSharedDevice()),
  PersonDevicesScreen: async (phone) => phone.open('PersonDevicesScreen', await findSharedDevice()),
  AddDeviceShareAccessScreen: (phone) => phone.open('AddDeviceShareAccessScreen', { thing: phone.thing(lamp) }),
  async 'AddDeviceShareAccessScreen limit'(phone) {
    phone.open('AddDeviceShareAccessScreen', { thing: phone.thing(lamp) })
    // The press names a text key from the sharing texts, not the words on the screen.
    await phone.press('SHARE_FOR_A_TIME')
  },
  async 'AddDeviceShareAccessScreen wheels'(phone) {
    phone.open('AddDeviceShareAccessScreen', { thing: phone.thing(lamp) })
    await phone.press('SHARE_FOR_A_TIME')
    await phone.press('SHARE_ENDS')
  },
  ShareDeviceScreen: (phone) => phone.open('ShareDeviceScreen', offerLamp(phone)),
  ShareSettingScreen: (phone) =>
    phone.open('ShareSettingScreen', { ...offerLamp(phone), shareType: SHARE_TYPE.WE_CHAT }),
  'ShareSettingScreen account': (phone) =>
    phone.open('ShareSettingScreen', { thing: phone.thing(lamp), shareType: SHARE_TYPE.APP }),
  SetReceiverNumScreen: (phone) => phone.open('SetReceiverNumScreen', { receiverNum: 2, onFinishSet: () => undefined }),
  async ShareInfoManagerScreen(phone) {
    const { deviceid } = await findSharedDevice()
    const thing = DeviceShareStore.allDeviceList.find((one) => one.deviceid === deviceid)!
    const [shareInfoItem] = thing.shareToUsers!
    phone.open('ShareInfoManagerScreen', { shareInfoItem: shareInfoItem!, title: shareInfoItem!['nickname'], thing })
  },
  SharedDeviceListScreen: (phone) =>
    phone.open('SharedDeviceListScreen', {
      itemParams: { message: { deviceList: [{ name: 'Kettle' }, { name: lamp }] } },
    }),
  'ShareDevicesScreen chosen'(phone) {
    phone.open('ShareDevicesScreen')
    // The terms are set 300 ms after the page was asked to open, and nothing waits for it.
    setTimeout(() => {
      // Takes the third and fourth device, at indexes 2 and 3; a shorter list gives fewer.
      for (const { deviceid } of DeviceShareStore.allDeviceList.slice(2, 4))
        DeviceShareStore.setTerms(deviceid, { ...defaultTerms, expiredAt: tomorrow() })
    }, 300)
  },
  DeviceShareAccessScreen: (phone) => phone.open('DeviceShareAccessScreen', { deviceid: phone.thing(lamp).deviceid }),
  ShareDevicesDetailScreen: (phone) =>
    phone.open('ShareDevicesDetailScreen', { data: [{ deviceid: phone.thing(lamp).deviceid, ...defaultTerms }] }),
  ...partnerShots,
}

export default shots
