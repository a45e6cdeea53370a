import largePanel from './miravoPro/settingRows'
import switchPanel from './switchPanel/settingRows'

export default [...largePanel, ...switchPanel]
