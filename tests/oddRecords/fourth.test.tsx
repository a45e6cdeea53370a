import { testQuarter } from './testQuarter'

testQuarter(3)
