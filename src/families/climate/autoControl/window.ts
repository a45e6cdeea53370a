export * from '../../../things/timers/window'
