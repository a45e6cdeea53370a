import { observer } from 'mobx-react-lite'
import { getConnectionNotice } from '../../../things/detail/connectionNotice'
import { NoticeBar } from '../../../things/notices/NoticeBar'

/** Why what stands below may be old. */
export const ConnectionNotice = observer(function ConnectionNotice() {
  const notice = getConnectionNotice()
  return notice ? <NoticeBar notice={{ ...notice, isWarning: true }} /> : null
})
