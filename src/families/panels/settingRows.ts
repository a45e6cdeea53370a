/*
 * Joins the setting rows of the four panel families into one list.
 */
import homeHub from './dorrik/settingRows'
import largePanel from './miravoPro/settingRows'
import scenePanel from './scenePanel/settingRows'
import switchPanel from './switchPanel/settingRows'

export default [...homeHub, ...largePanel, ...switchPanel, ...scenePanel]
