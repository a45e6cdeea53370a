import { ADVERTISING_SWITCH_PROTOCOL, type OwnKey } from './ADVERTISING_SWITCH_PROTOCOL'

const learningKeys: readonly OwnKey[] = ['offBrightness', 'subDevices', 'backlight', 'autoUpgrade']

/** Switches that learn remotes. */
export class REMOTE_LEARNING_SWITCH_PROTOCOL extends ADVERTISING_SWITCH_PROTOCOL {
  protected readonly ownKeys: readonly OwnKey[] = learningKeys
}

/** The same with a wired switch input, whose manner can be set, and a relay that it can be parted from. */
export class TRIGGER_MODE_SWITCH_PROTOCOL extends REMOTE_LEARNING_SWITCH_PROTOCOL {
  protected override readonly ownKeys: readonly OwnKey[] = [
    ...learningKeys,
    'relaySeparation',
    'swMode',
    'swCtrlReverse',
    'onlineWhenLightOff',
  ]
}
