import type { CloudFile } from '../http/Api'

/** The accounts of the demo homes may use the forum. */
const userCentre: CloudFile = ({ world }) => {
  for (const { profile } of world.accounts) profile['appForumEnterHide'] = false
}

export default userCentre
