import type { CloudFile } from '../http/Api'

/** The forum is open to everybody who lives here from the start. */
const userCentre: CloudFile = ({ world }) => {
  for (const { profile } of world.accounts) profile['appForumEnterHide'] = false
}

export default userCentre
