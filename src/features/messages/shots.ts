/*
 * Maps the names of gallery entries to functions that open screens of the messages feature with
 * fixed sample parameters. The entry for the support desk takes a second step: it opens the
 * history and then presses "The lamp blinks", so that text must be on the screen.
 */
import type { Shots } from '../../ui/gallery/shots'

export default {
  Notices: ({ open }) => open('MessageHomeScreen', { initialPage: 2 }),
  'History of switches': ({ open, thing }) => open('OperateHistoryRecordScreen', { thing: thing('Ceiling lights') }),
  'History of a motor': ({ open, thing }) => open('OperateHistoryRecordScreen', { thing: thing('Blind') }),
  'Help page': ({ open }) =>
    open('SystemBrowserScreen', {
      webUrl: { uri: '/content/page/links' },
      title: 'Where help is',
      showShareIcon: true,
    }),
  'Request by topic': ({ open }) =>
    open('FeedBackScreen', {
      selectTypes: [{ key: 'business_communication', name: 'Business inquiry', needPhoneNumber: true }],
    }),
  'Talk with the support desk': async ({ open, press }) => {
    open('FeedbackHistoryScreen')
    await press('The lamp blinks')
  },
  'Reply to the support desk': ({ open }) => open('FeedbackContinueScreen', { requestId: 1 }),
} satisfies Shots
