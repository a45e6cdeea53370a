import { testQuarter } from './testQuarter'

testQuarter(2)
