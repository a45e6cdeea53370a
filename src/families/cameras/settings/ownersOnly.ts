import type { Thing } from '../../../things/model/Thing'
import { isOwners } from '../../../things/settings/deviceRows'
import { toast } from '../../../ui/toasts/ToastUtil'

/**
 * Props that disable a row for guests. They may watch, listen, talk and turn the camera. Only its owner changes what it
 * detects and records, its time and volume, deletes recordings, or sees its passwords.
 */
export const ownersOnly = (thing: Thing) =>
  isOwners(thing) ? undefined : { disabled: true, onDisabled: () => toast('CAMERA_OWNER_ONLY') }
