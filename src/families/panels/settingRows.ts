import homeHub from './dorrik/settingRows'
import largePanel from './miravoPro/settingRows'
import scenePanel from './scenePanel/settingRows'
import switchPanel from './switchPanel/settingRows'

/** The rows that hubs and panels add to a device's settings. */
export default [...homeHub, ...largePanel, ...switchPanel, ...scenePanel]
