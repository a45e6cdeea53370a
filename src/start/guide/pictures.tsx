import Svg, { Circle, Defs, G, LinearGradient, Path, Rect, Stop, Text } from 'react-native-svg'
import { useQXColorScheme } from '../../core/look/ColorSchemeUtil'

/** The drawings of the first pages: one house, one phone, few colours; each picture names its rooms in the reader's script. */
export type Picture = (props: { width: number; height?: number }) => React.JSX.Element

const font = 'Helvetica Neue, Arial, sans-serif'

interface Tones {
  sky: string
  wall: string
  roof: string
  line: string
  glow: string
  ink: string
}

const tones: Record<'light' | 'dark', Tones> = {
  light: { sky: '#E6F1ED', wall: '#FFFFFF', roof: '#0D7A63', line: '#CFDAD5', glow: '#FFD48A', ink: '#17211E' },
  dark: { sky: '#16231F', wall: '#24302C', roof: '#12806A', line: '#3A4843', glow: '#FFCB73', ink: '#F2F5F4' },
}
const useTones = (): Tones => tones[useQXColorScheme()]

function House({ t, windows }: { t: Tones; windows: readonly boolean[] }) {
  return (
    <G>
      <Path d="M70 128 L160 62 L250 128 Z" fill={t.roof} />
      <Rect x={86} y={126} width={148} height={96} rx={4} fill={t.wall} />
      {windows.map((lit, i) => (
        <Rect
          key={i}
          x={102 + (i % 3) * 42}
          y={140 + Math.floor(i / 3) * 38}
          width={30}
          height={26}
          rx={4}
          fill={lit ? t.glow : t.line}
        />
      ))}
    </G>
  )
}

function Frame({ width, t, children }: { width: number; t: Tones; children: React.ReactNode }) {
  return (
    <Svg width={width} height={width * 0.78} viewBox="0 0 320 250" aria-hidden>
      <Circle cx={160} cy={128} r={118} fill={t.sky} />
      {children}
    </Svg>
  )
}

const Label = ({ x, y, t, children }: { x: number; y: number; t: Tones; children: string }) => (
  <Text x={x} y={y} fontSize={12} fontWeight="600" fontFamily={font} fill={t.ink} textAnchor="middle">
    {children}
  </Text>
)

const Chip = ({ x, y, t, on, children }: { x: number; y: number; t: Tones; on?: boolean; children: string }) => (
  <G>
    <Rect x={x} y={y} width={102} height={34} rx={17} fill={t.wall} stroke={t.line} />
    <Circle cx={x + 18} cy={y + 17} r={8} fill={on ? t.glow : t.line} />
    <Text x={x + 32} y={y + 21} fontSize={11} fontWeight="600" fontFamily={font} fill={t.ink}>
      {children}
    </Text>
  </G>
)

type Words = readonly [string, string, string]

const control =
  ([living, kitchen, hall]: Words): Picture =>
  ({ width }) => {
    const t = useTones()
    return (
      <Frame width={width} t={t}>
        <House t={t} windows={[true, false, true, false, true, false]} />
        <Chip x={6} y={88} t={t} on>
          {living}
        </Chip>
        <Chip x={214} y={112} t={t} on>
          {kitchen}
        </Chip>
        <Chip x={16} y={184} t={t}>
          {hall}
        </Chip>
      </Frame>
    )
  }

const scenes =
  ([morning, away, night]: Words): Picture =>
  ({ width }) => {
    const t = useTones()
    const cards = [morning, away, night]
    return (
      <Frame width={width} t={t}>
        {cards.map((name, i) => (
          <G key={name}>
            <Rect
              x={52 + i * 74}
              y={82 - (i === 1 ? 14 : 0)}
              width={68}
              height={104}
              rx={16}
              fill={t.wall}
              stroke={t.line}
            />
            <Circle
              cx={86 + i * 74}
              cy={120 - (i === 1 ? 14 : 0)}
              r={16}
              fill={i === 1 ? t.roof : t.glow}
              opacity={i === 2 ? 0.5 : 1}
            />
            <Label x={86 + i * 74} y={164 - (i === 1 ? 14 : 0)} t={t}>
              {name}
            </Label>
          </G>
        ))}
      </Frame>
    )
  }

const timers =
  ([on, off, today]: Words): Picture =>
  ({ width }) => {
    const t = useTones()
    return (
      <Frame width={width} t={t}>
        <Circle cx={160} cy={126} r={70} fill={t.wall} stroke={t.line} strokeWidth={2} />
        <Path d="M160 56 A70 70 0 0 1 224 154" stroke={t.roof} strokeWidth={8} fill="none" strokeLinecap="round" />
        <Path
          d="M160 92 V126 L184 140"
          stroke={t.ink}
          strokeWidth={5}
          fill="none"
          strokeLinecap="round"
          strokeLinejoin="round"
        />
        <Label x={160} y={178} t={t}>
          {today}
        </Label>
        <Chip x={14} y={70} t={t} on>
          {on}
        </Chip>
        <Chip x={216} y={172} t={t}>
          {off}
        </Chip>
      </Frame>
    )
  }

const sharing =
  ([mum, dad, child]: Words): Picture =>
  ({ width }) => {
    const t = useTones()
    const people = [mum, dad, child]
    return (
      <Frame width={width} t={t}>
        <House t={t} windows={[true, true, true, true, false, true]} />
        {people.map((name, i) => (
          <G key={name}>
            <Circle
              cx={90 + i * 70}
              cy={212}
              r={20}
              fill={t.roof}
              stroke={t.sky}
              strokeWidth={4}
              opacity={1 - i * 0.18}
            />
            <Text
              x={90 + i * 70}
              y={216}
              fontSize={10}
              fontWeight="700"
              fontFamily={font}
              fill="#FFFFFF"
              textAnchor="middle"
            >
              {name}
            </Text>
          </G>
        ))}
      </Frame>
    )
  }

const draw = (...words: readonly [Words, Words, Words, Words]): readonly Picture[] => [
  control(words[0]),
  scenes(words[1]),
  timers(words[2]),
  sharing(words[3]),
]

export const centerImages = {
  english: draw(
    ['Living room', 'Kitchen', 'Hall'],
    ['Morning', 'Away', 'Night'],
    ['7:00 on', '23:00 off', 'Every day'],
    ['Mia', 'Leo', 'Ana'],
  ),
  chinese: draw(
    ['客厅', '厨房', '门厅'],
    ['早安', '离家', '晚安'],
    ['7:00 开', '23:00 关', '每天'],
    ['妈妈', '爸爸', '小宝'],
  ),
}

/** A soft horizon in the colour of the page. */
export const bottomImage =
  (tone: string): Picture =>
  ({ width, height = width * 0.3 }) => (
    <Svg width={width} height={height} viewBox="0 0 375 110" preserveAspectRatio="none" aria-hidden>
      <Defs>
        <LinearGradient id={`horizon${tone}`} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={tone} stopOpacity={0.22} />
          <Stop offset="1" stopColor={tone} stopOpacity={0.04} />
        </LinearGradient>
      </Defs>
      <Path d="M0 46 C70 6 130 10 200 40 S320 78 375 34 V110 H0 Z" fill={`url(#horizon${tone})`} />
    </Svg>
  )
