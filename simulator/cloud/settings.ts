import { type CloudFile, ok } from '../http/Api'
import { describeAssistant } from './partners'

/** Device types with a manual, which exists in English and Chinese. */
const withManual = [1, 6, 7]

/** What the settings of devices ask of the cloud. */
const settings: CloudFile = (api) => {
  // Lists the icons that the user may choose for each device type.
  api.on('GET', 'GET_DEVICE_SUPPORT_ICONTYPE', () =>
    ok({
      supportIconType: [
        { uiid: 1, iconTypes: [2, 4, 10] },
        { uiid: 9, iconTypes: [4, 5] },
      ],
      splitChannelIconType: [{ uiid: 9, iconTypes: [4, 5, 12] }],
    }),
  )
  // Returns the addresses of devices’ manuals.
  api.on('POST', 'USER_MANUAL', ({ world, fields }) => {
    const userManual = {
      productManualUrl: '/content/page/en/manual',
      defaultLang: 'en',
      availableLangs: ['en', 'zh'],
    }
    const describe = ({ id }: { id: string }) =>
      withManual.includes(world.findThing(id)?.itemData['extra']?.uiid) ? { userManual } : {}
    return ok({ thingList: (fields['thingList'] as { id: string }[]).map(describe) })
  })
  // Returns whether a voice assistant is linked with the account, and its language.
  api.on('GET', 'PARTNER_ACCOUNT_INFO', ({ world, account, fields: { platform } }) =>
    ok({ [platform]: describeAssistant(world, account, platform) }),
  )
}

export default settings
