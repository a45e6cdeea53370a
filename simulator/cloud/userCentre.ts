import { type CloudFile, ok } from '../http/Api'

const userCentre: CloudFile = (api) => {
  /** Several things in one answer; the app asks for the user alone. */
  api.on('POST', 'HOME_PAGE', ({ account: { apikey, nickname, email, phoneNumber, profile }, fields }) =>
    ok(
      fields['getUser'] && { userInfo: { apikey, nickname, email, phoneNumber, appForumEnterHide: false, ...profile } },
    ),
  )
}

export default userCentre
