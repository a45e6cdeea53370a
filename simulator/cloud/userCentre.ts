import type { CloudFile } from '../http/Api'

/** Lets the accounts of the demo homes use the forum. */
const userCentre: CloudFile = ({ world }) => {
  for (const { profile } of world.accounts) profile['appForumEnterHide'] = false
}

export default userCentre
