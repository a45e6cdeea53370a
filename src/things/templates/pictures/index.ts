/** The pictures of all device types. */
export * from './climate'
export * from './hubs'
export * from './iconTypes'
export * from './lights'
export * from './power'
export * from './sensors'
