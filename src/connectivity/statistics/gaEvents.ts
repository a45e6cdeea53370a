type Names<N extends string> = { readonly [K in N]: K }
/** An object in which each name is its own value: `names('AP')` is `{ AP: 'AP' }`. */
export const names = <N extends string>(...all: N[]): Names<N> =>
  Object.fromEntries(all.map((name) => [name, name])) as Names<N>

// Names of the events that `GAEventUtil` sends, and of their parameters. They are needed from the start, the longer tables in
// `events` aren't.
/** A screen was opened. */
export const DEFAULT_GA_KEY = { SCREEN_VIEW: 'screen_view' } as const
export const DEFAULT_GA_PARAMS = { SCREEN_CLASS: 'screen_class', SCREEN_NAME: 'screen_name' } as const
/** The user has pressed something. */
export const CUSTOM_GA_KEY = { CLICK: 'click', CUSTOM_CLICK_NAME: 'click_name' } as const
/** The values of `click_name`: what the user has pressed. `OrvaneAppletClick`: the app's program inside WeChat. */
export const CUSTOM_GA_PARAMS = {
  ...names('AddDeviceClick', 'ConnectThirdPartyClick', 'ExecuteManualSceneClick', 'HomeShareClickShareButton'),
  ...names('HomeSwitchClick', 'RoomSwitchClick', 'SceneAddSaveClick', 'SceneDeleteClick', 'SceneEditSaveClick'),
  ...names('FeaturedScenePurchaseClick'),
  ...names('ShortCutControlClick', 'ThermostaticValveHistoryChart', 'ToggleAutoSceneClick', 'OrvaneAppletClick'),
}
