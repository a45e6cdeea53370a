import { observer } from 'mobx-react-lite'
import { getConnectionNotice } from '../../../things/detail/connectionNotice'
import { NoticeBar } from '../../../things/notices/NoticeBar'

/** Says why the page may be out of date. */
export const ConnectionNotice = observer(function ConnectionNotice() {
  const notice = getConnectionNotice()
  return notice ? <NoticeBar notice={{ ...notice, isWarning: true }} /> : null
})
