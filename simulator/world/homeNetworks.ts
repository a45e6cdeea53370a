interface HomeNetwork {
  ssid: string
  password: string
  rssi: number
  /** In MHz. */
  frequency: number
}
/** The Wi-Fi networks around the house. New devices join the first. */
export const homeNetworks: readonly [HomeNetwork, ...HomeNetwork[]] = [
  { ssid: 'Home', password: 'sunflower', rssi: -44, frequency: 2437 },
  { ssid: 'Home5G', password: 'sunflower', rssi: -51, frequency: 5180 },
  { ssid: 'Next door', password: 'not-for-you', rssi: -73, frequency: 2462 },
]
