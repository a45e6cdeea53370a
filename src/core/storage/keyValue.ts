import { createAsyncStorage } from '@react-native-async-storage/async-storage'

/** The phone's persistent map from texts to texts; IndexedDB in the browser. */
export const keyValue = createAsyncStorage('orvane')
