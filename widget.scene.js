// Phone entry of the program that serves this kind of widget while the app is closed.
import 'react-native-get-random-values'
import './src/native/engine'
import './src/features/widgets/programs/scene'
