export * from './presses'
