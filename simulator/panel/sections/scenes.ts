import { actions, button, row, type Section, toggle } from '../section'

/** What the user can do with an NFC tag. */
const tags = { new: 'Hold a new tag to the phone', written: 'Hold the written tag', none: 'Hold no tag to the phone' }
/** Whether no hub reaches the Matter devices. */
let noHubs = false

/** Holds NFC tags to the phone, and takes away the hubs by which scenes reach Matter devices. */
const section: Section = {
  title: 'Scenes and tags',
  order: 7,
  draw: (_, run, { current: { host } }) => [
    row(
      'No hub reaches Matter devices',
      toggle('No hub reaches Matter devices', noHubs, () => {
        noHubs = !noHubs
        return run('matterHubs', { noHubs })
      }),
    ),
    actions(...Object.entries(tags).map(([tag, text]) => button(text, () => run('tag', { tag, host })))),
  ],
}

export default section
