import type { NativeFile } from '../http/sim'

/** The app says in its own way on each system that it is ready for notices. None is kept for it: it was open before. */
const notices: NativeFile = {
  PushModule: {
    getPushCacheData({ world }) {
      world.takesNotices = true
      world.tell('panel', {})
      return ''
    },
  },
  RNUPush: {
    activePushMessage({ world }) {
      world.takesNotices = true
      world.tell('panel', {})
    },
  },
}

export default notices
