import type { Thing } from '../../../things/model/Thing'
import { toast } from '../../../ui/toasts/ToastUtil'

/**
 * For rows that a guest sees and can't use. With whom a camera is shared looks, listens, talks and turns; whether, when and
 * on what it watches and records is its owner's, by whose clock and how loud too, and so is what takes recordings or the
 * camera away or tells its secrets.
 */
export const ownersOnly = (thing: Thing) =>
  thing.belongToCurrentUser() ? undefined : { disabled: true, onDisabled: () => toast('CAMERA_OWNER_ONLY') }
