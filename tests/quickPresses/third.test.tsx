/*
 * Tests the types at places 2, 6, 10 and so on.
 */
import { testQuickPresses } from './testPart'

testQuickPresses(2)
