import { actions, button, row, type Section, toggle } from '../section'

const tags = { new: 'Hold a new tag to the phone', written: 'Hold the written tag', none: 'Turn away from writing' }
const faults = { noHubs: false, noSearch: false }
const faultNames = { noHubs: 'No hub reaches Matter devices', noSearch: 'The search for those hubs fails' }

const section: Section = {
  title: 'Scenes and tags',
  order: 7,
  draw: (_, run, { current: { host } }) => [
    ...(['noHubs', 'noSearch'] as const).map((name) =>
      row(
        faultNames[name],
        toggle(faultNames[name], faults[name], () => {
          faults[name] = !faults[name]
          return run('sceneFaults', faults)
        }),
      ),
    ),
    actions(
      ...Object.entries(tags).map(([tag, text]) => button(text, () => run('tag', { tag, host }))),
      button('The next new scene gets no id', () => run('sceneFaults', { noId: true })),
      button('The next look at what has run fails', () => run('sceneFaults', { noLog: true })),
    ),
  ],
}

export default section
