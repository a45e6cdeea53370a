// Types of sensors and buttons: a new one is one entry here. The panel reads them, too.

/** The param with which each type of sensor reports that it has noticed something. */
export const watched: Readonly<Record<number, string>> = {
  2026: 'motion',
  7002: 'motion',
  155: 'motion',
  3026: 'lock',
  7003: 'lock',
  4026: 'water',
  5026: 'smoke',
  7016: 'human',
}
/** Door sensors with Wi-Fi, which report more than one param. */
export const doors: readonly number[] = [102, 154]
/** How many buttons each type has. */
export const buttons: Readonly<Record<number, number>> = {
  1000: 1,
  7000: 1,
  1002: 2,
  1003: 3,
  1004: 4,
  1006: 6,
  174: 6,
  177: 3,
}
