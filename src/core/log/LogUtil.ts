import { type Level, report } from './sink'

const write =
  (level: Level) =>
  (...values: unknown[]): void =>
    report(level, '', ...values)

export const LogUtil = { log: write('log'), info: write('info'), warn: write('warn'), error: write('error') }
