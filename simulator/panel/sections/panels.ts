import { actions, button, type Section } from '../section'

/** What goes wrong for hubs and wall panels that ask the cloud for something. */
const section: Section = {
  title: 'Hubs and wall panels',
  order: 10,
  draw: (_, run) => [
    actions(
      button('Single things and weeks fail', () => run('homeFaults', { isMute: true })),
      button('They answer again', () => run('homeFaults', { isMute: false })),
    ),
  ],
}

export default section
