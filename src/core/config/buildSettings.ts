import settings from '../../../build-settings.json'

/** Keys, passwords and addresses that belong to a build, not to the code. A release build brings its own file. */
export const buildSettings = settings
