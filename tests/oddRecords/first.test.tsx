import { testQuarter } from './testQuarter'

testQuarter(0)
