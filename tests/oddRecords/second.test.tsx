import { testQuarter } from './testQuarter'

testQuarter(1)
