/*
 * Offers sample notices as buttons and delivers the one that is pressed to the simulated phone.
 * The delivery and receiver picked last are kept outside the drawing, so they survive when the
 * panel is drawn again. Each drawing builds the messages from the current homes, devices and last
 * ticket, and a press adds the receiver's key and either sends an event to the phone or keeps the
 * notice for the next start.
 */
import type { PushMessage } from '../../../src/native/push'
import { actions, button, choice, row, type Section, toggle } from '../section'

/** What happens to a notice: the user touches it, it only arrives, or it starts the app next time. */
type Delivery = 'touched' | 'arrived' | 'kept'
let delivery: Delivery = 'touched'
let receiver: 'user' | 'other' = 'user'
let isSilent = false

/** The events with which each system tells the app of a notice. */
const events = {
  android: { touched: 'FCM_MANAGER_RECEIVE_MESSAGE', arrived: 'ON_FCM_MARKETING_NOTIFICATION_ARRIVED' },
  ios: { touched: 'PUSH_MANAGER_RECEIVE_MESSAGE', arrived: 'PUSH_MANAGER_RECEIVE_MESSAGE' },
}

/** Sends notices to the phone, as push services do. */
const section: Section = {
  title: 'Notices',
  order: 4,
  draw({ user, currentHome, homes, things, lastTicket }, run, { current: { os, host } }) {
    // When the current home has no device, this is undefined, and the notice goes out without a
    // device id.
    const here = things.find(({ home }) => home === currentHome)
    const away = things.find(({ home }) => home !== currentHome)
    const getHome = (id?: string) => homes.find((home) => home.id === id)?.name
    // Takes a home that the user owns but isn't looking at, so that the notice has to lead to
    // another home.
    const ownHome = homes.find(({ id, owner }) => owner === user && id !== currentHome)
    const offer = (url: string) => JSON.stringify({ type: 'appWebView', url })
    const notices: Record<string, PushMessage> = {
      Device: { msg_type: 'smartLife', deviceid: here?.id, deviceFamilyName: getHome(currentHome) },
      'Device in another home': {
        msg_type: 'smartLife',
        deviceid: away?.id,
        deviceFamilyName: getHome(away?.home),
      },
      'Another home': { msg_type: 'shareNotify_v2', familyid: ownHome?.id },
      'Scene has run': { msg_type: 'sceneExecutionNotify' },
      Offer: { msg_type: 'marketingNotify_v2', clickAction: offer(`${location.origin}/content/page/offer`) },
      'Answer of the support': { msg_type: 'zendeskReplyNotify_v2', ticketID: lastTicket },
      'Something else': { msg_type: 'birthday' },
    }
    const send = (message: PushMessage) => {
      // The key tells whose notice it is: any value but the user's own makes it a notice for
      // somebody else.
      const payload = { ...message, apikey: receiver === 'user' ? user : 'somebody else' }
      // This case must return first, because the table of events has no entry for a kept notice.
      if (delivery === 'kept') return run('keepNotice', { payload })
      // Every system but iOS takes the Android names. On iOS, touched and arrived give the same
      // event.
      return run('native', { event: events[os === 'ios' ? 'ios' : 'android'][delivery], payload, host })
    }
    // The choices live only in this module, so a change of them asks for the state to have the
    // panel drawn again.
    const redraw = () => run('state')
    return [
      choice('A notice', { touched: 'Touched', arrived: 'Arrives', kept: 'At next start' }, delivery, (next) => {
        delivery = next
        return redraw()
      }),
      choice('For', { user: 'This user', other: 'Somebody else' }, receiver, (next) => {
        receiver = next
        return redraw()
      }),
      actions(...Object.entries(notices).map(([name, message]) => button(name, () => send(message)))),
      row(
        'Push services are silent',
        toggle('Push services are silent', isSilent, () => {
          isSilent = !isSilent
          return run('silentPush', { isSilent })
        }),
      ),
    ]
  },
}

export default section
