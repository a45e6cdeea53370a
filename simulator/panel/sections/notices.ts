import type { PushEvents, PushMessage } from '../../../src/native/push'
import { actions, button, type Section } from '../section'

const section: Section = {
  title: 'Notices',
  order: 4,
  draw({ user: apikey, currentHome, homes, things, takesNotices }, run, { current: { os, host } }) {
    if (!takesNotices) return [] // the app opens none yet
    const [device] = things.filter(({ home }) => home === currentHome)
    const home = homes.find(({ id }) => id === currentHome)
    const ownHome = homes.find(({ id, owner }) => owner === apikey && id !== currentHome)
    const notices: Record<string, PushMessage> = {
      Device: { msg_type: 'smartLife', deviceid: device?.id, deviceFamilyName: home?.name },
      'Another home': { msg_type: 'shareNotify_v2', familyid: ownHome?.id },
      'Scene has run': { msg_type: 'sceneExecutionNotify' },
      Offer: {
        msg_type: 'marketingNotify_v2',
        clickAction: JSON.stringify({ type: 'appWebView', url: `${location.origin}/content/page/offer` }),
      },
      'Answer of the support': { msg_type: 'zendeskReplyNotify_v2', ticketID: '1' },
    }
    const touch = (message: PushMessage) => {
      const event: keyof PushEvents = os === 'ios' ? 'PUSH_MANAGER_RECEIVE_MESSAGE' : 'FCM_MANAGER_RECEIVE_MESSAGE'
      return run('native', { event, payload: { ...message, apikey }, host })
    }
    return [actions(...Object.entries(notices).map(([name, message]) => button(name, () => touch(message))))]
  },
}

export default section
