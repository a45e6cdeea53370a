/** Device types, by their numbers in the Matter standard. */
export const MatterDeviceType = {
  aggregator: 0x000e,
  bridgeNode: 0x0013,
  /** A plug, or anything else that is only turned on and off. */
  pluginMatterType: 0x010a,
  extendedColorLight: 0x010d,
} as const

/** The standard's numbers for groups of functions (clusters), and for the values in them (attributes). */
export const MatterClusterIds = {
  /** Descriptor: what a node consists of. */
  NORMAL_CLUSTER_ID: 0x001d,
  /** Information about a device behind a bridge, such as whether it is reachable. */
  BASIC_INFO_CLUSTER_ID: 0x0039,
  ON_OFF_CLUSTER_ID: 0x0006,
  LEVEL_CONTROL_CLUSTER_ID: 0x0008,
  COLOR_CONTROL_CLUSTER_ID: 0x0300,

  PARTS_LIST_ATTRIBUTE_ID: 0x0003,
  REACHABLE_ATTRIBUTE_ID: 0x0011,
  ONOFF_ATTRIBUTE_ID: 0x0000,
  LEVEL_ATTRIBUTE_ID: 0x0000,
  COLOR_ATTRIBUTE_CURRENT_HUE: 0x0000,
  COLOR_ATTRIBUTE_CURRENT_SATURATIO: 0x0001,
  COLOR_ATTRIBUTE_CURRENT_X: 0x0003,
  COLOR_ATTRIBUTE_CURRENT_Y: 0x0004,
  /** In mireds. */
  COLOR_ATTRIBUTE_TEMPERATURE_ID: 0x0007,
  COLOR_ATTRIBUTE_COLOR_MODE_ID: 0x0008,
} as const

/** What the bits of a cluster's feature map mean, the lowest first. */
export const MatterClusterFeatureMap: Record<number, readonly { feature: string }[]> = {
  [MatterClusterIds.COLOR_CONTROL_CLUSTER_ID]: [
    { feature: 'hueSaturation' },
    { feature: 'enhancedHue' },
    { feature: 'colorLoop' },
    { feature: 'xy' },
    { feature: 'colorTemperature' },
  ],
}
