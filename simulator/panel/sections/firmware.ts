import { actions, button, row, type Section } from '../section'

/** How the next firmware update can end. */
const outcomes = { Succeeds: undefined, Fails: 'fails', 'Never ends': 'never' } as const
/** What can be wrong with a downloaded plug-in. */
const faults = { None: undefined, 'Wrong digest': 'digest', 'Cut off': 'cut', 'Leaves its folder': 'path' } as const

/** Chooses how the next firmware update ends, and what is wrong with a downloaded plug-in. */
const section: Section = {
  title: 'Firmware and plug-ins',
  order: 6,
  draw: ({ upgradeOutcome, pluginFault }, run) => [
    row('The next update'),
    actions(
      ...Object.entries(outcomes).map(([name, outcome]) =>
        button(name, () => run('upgradeOutcome', { outcome }), upgradeOutcome === outcome),
      ),
    ),
    row('Fault of the plug-in'),
    actions(
      ...Object.entries(faults).map(([name, fault]) =>
        button(name, () => run('pluginFault', { fault }), pluginFault === fault),
      ),
    ),
  ],
}

export default section
