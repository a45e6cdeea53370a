// The page of a desk fan. It knows nothing of the app but the messages that it may send and hear.
const { params: start, request, on } = globalThis.plugin
const { deviceid, dynamicConfig } = start
const { theme, colors } = start
const language = ['zh', 'ar'].find((one) => start.languageTag?.startsWith(one)) ?? 'en'
const words = {
  en: { power: 'Power', level: 'Level', mode: 'Mode', name: 'Name', save: 'Save', timers: 'Off at', add: 'Add' },
  zh: { power: '电源', level: '风速', mode: '模式', name: '名称', save: '保存', timers: '关闭时间', add: '添加' },
  ar: {
    power: 'الطاقة',
    level: 'المستوى',
    mode: 'الوضع',
    name: 'الاسم',
    save: 'حفظ',
    timers: 'الإيقاف في',
    add: 'إضافة',
  },
}[language]
const firmwareWords = {
  en: {
    firmware: 'Firmware',
    update: 'Update to',
    running: 'Updating',
    failed: 'The update has failed',
    offline: 'The fan is offline',
  },
  zh: { firmware: '固件', update: '更新到', running: '正在更新', failed: '更新失败', offline: '风扇已离线' },
  ar: {
    firmware: 'البرنامج الثابت',
    update: 'التحديث إلى',
    running: 'جارٍ التحديث',
    failed: 'فشل التحديث',
    offline: 'المروحة غير متصلة',
  },
}[language]

document.documentElement.dir = language === 'ar' ? 'rtl' : 'ltr'
const style = document.createElement('style')
style.textContent = `
  :root { color-scheme: ${theme}; --line: ${colors.accent}; --card: ${colors.card}; --text: ${colors.text}; --soft: ${colors.soft} }
  body { margin: 0; padding: 12px 14px 40px; color: var(--text); font-size: 16px; line-height: 1.4 }
  section { display: flex; align-items: center; gap: 12px; flex-wrap: wrap; min-height: 36px; margin-bottom: 12px; padding: 14px 18px; border-radius: 16px; background: var(--card) }
  h2 { flex: 1; margin: 0; font-size: 16px; font-weight: 500 }
  svg { display: block; width: 190px; margin: 14px auto 26px }
  .blades { transform-origin: 50% 50%; animation: turn linear infinite; animation-play-state: paused }
  @keyframes turn { to { transform: rotate(360deg) } }
  button { min-height: 44px; padding: 0 18px; border: 0; border-radius: 22px; background: ${colors.button}; color: ${colors.buttonText}; font: inherit; font-size: 15px; font-weight: 600 }
  button[aria-pressed=false] { background: color-mix(in srgb, var(--line) 14%, transparent); color: var(--line) }
  input { min-height: 44px; box-sizing: border-box; border: 0; border-radius: 12px; padding: 0 12px; background: color-mix(in srgb, var(--soft) 14%, transparent); color: inherit; font: inherit }
  input[type=text] { flex: 1; min-width: 0 }
  input[type=range] { width: 55%; accent-color: var(--line); padding: 0 }
  p { margin: 0; color: var(--soft); font-size: 14px }
  p:empty { display: none }
  progress { width: 100%; accent-color: var(--line) }`
document.head.append(style)

/**
 * Sets properties of the node, not attributes, so that handlers and `textContent` can be given in
 * the same way. Children are added afterwards, because setting `textContent` would remove them.
 */
const make = (tag, props = {}, ...children) => {
  const node = Object.assign(document.createElement(tag), props)
  node.append(...children)
  return node
}
const card = (title, ...children) => make('section', {}, make('h2', { textContent: title }), ...children)

/**
 * One ellipse above the centre is drawn three times, turned by 0, 120 and 240 degrees around the
 * point 60,60. The group around them carries the class that the style sheet turns and `draw`
 * starts, stops and speeds up.
 */
const drawing = make('div', {
  innerHTML: `<svg viewBox="0 0 120 120" aria-hidden="true"><circle cx="60" cy="60" r="54" fill="var(--card)" stroke="var(--line)" stroke-width="3"/>
  <g class="blades" fill="var(--line)">${[0, 120, 240].map((turn) => `<ellipse cx="60" cy="34" rx="13" ry="24" transform="rotate(${turn} 60 60)" opacity=".85"/>`).join('')}</g>
  <circle cx="60" cy="60" r="8" fill="var(--line)" stroke="var(--card)" stroke-width="3"/></svg>`,
})
const power = make('button', { id: 'power' })
const level = make('input', { type: 'range', min: 1, max: 5, ariaLabel: words.level })
const modes = make('div', {})
modes.style.cssText = 'display:flex;gap:8px'
const name = make('input', { type: 'text', value: start.name, ariaLabel: words.name, maxLength: 30 })
const time = make('input', { type: 'time', value: '22:30', ariaLabel: words.timers })
const timers = make('p')
const firmware = make('section')
/**
 * The role lets a screen reader read out a message when its text changes.
 */
const notice = make('p', { role: 'status' })

/**
 * The last known parameters of the fan. The first answer and later change messages fill it, and
 * `draw` shows it. Controls don't write to it, so the page follows what is reported rather than
 * what was asked for.
 */
const state = {}
/**
 * Sends a command and then draws again from `state`. If the fan refuses level 4 while `state`
 * holds 2, the slider returns to 2. Any error shows the offline message with its code, and the
 * next success removes it.
 */
const control = async (data) => {
  const { error } = await request('QXSDK_CONTROL_DEVICE', { deviceid, data })
  notice.textContent = error ? `${firmwareWords.offline} (${error})` : ''
  draw()
}
power.onclick = () => control({ switch: !state.switch })
// `onchange` comes when the slider is let go, so that a drag sends one command rather than one for
// each step. The value of an input is text and must become a number.
level.onchange = () => control({ level: Number(level.value) })

/**
 * Shows all of `state`, and can be called at any time: before a level is known it takes 1, and a
 * missing switch counts as off.
 */
function draw() {
  power.ariaPressed = String(Boolean(state.switch))
  level.value = state.level ?? 1
  const blades = drawing.querySelector('.blades').style
  blades.animationPlayState = state.switch ? 'running' : 'paused'
  // A turn takes 2.4 s at level 1, 0.8 s at level 3 and 0.48 s at level 5.
  blades.animationDuration = `${2.4 / (state.level ?? 1)}s`
  // The options come from the description that the app hands over, which must therefore hold a
  // function with the key `mode`.
  const { optionArray } = dynamicConfig.functions.find(({ key }) => key === 'mode')
  const labels = dynamicConfig.localization[language] ?? dynamicConfig.localization.en
  power.textContent = labels[state.switch ? 'ON' : 'OFF']
  // The buttons are made anew on each call, so the pressed one is found again by comparing its key
  // with `state.mode`.
  modes.replaceChildren(
    ...optionArray.map(({ key, nameKey }) =>
      make('button', {
        textContent: labels[nameKey],
        ariaPressed: String(state.mode === key),
        onclick: () => control({ mode: key }),
      }),
    ),
  )
}

/** Renames the fan in the cloud, then in the app. */
async function rename() {
  // A name of spaces becomes empty, and then nothing is sent. The app hears of the new name only
  // after the cloud has accepted it, so that the two don't differ after a failure.
  const data = { deviceid, name: name.value.trim() }
  if (!data.name) return
  const { error } = await request('QXSDK_SEND_HTTP_REQUEST', { path: '/v2/update-device-info', data, deviceid })
  if (!error) await request('QXSDK_DEVICE_INFO_CHANGE_NOTIFY', { deviceid, data: { name: data.name } })
}

/**
 * Takes both the answer to a request and the content of a change message. Two timers read "22:30 ·
 * 07:00". Without timers the text is empty, and the style sheet hides the paragraph.
 */
const listTimers = ({ enableTimerList = [] } = {}) =>
  (timers.textContent = enableTimerList.map(({ at }) => at).join(' · '))
/**
 * Both messages carry the whole list and not just the new timer, so the current one is read first
 * and the new time is put at its end. The fan gets the list before the app is told of it.
 */
async function addTimer() {
  const { data } = await request('QXSDK_GET_DEVICE_TIMERS', { deviceid })
  const enableTimerList = [...(data?.enableTimerList ?? []), { at: time.value, do: { switch: false } }]
  await control({ timers: enableTimerList })
  await request('QXSDK_UPDATE_DEVICE_TIMERS', { deviceid, data: { enableTimerList, disableTimerList: [] } })
}

/**
 * Shows one thing at a time below the version: a running update comes before a failed one, and a
 * failed one before an offer.
 */
function drawFirmware({ firewareVersion, upgradeFirewareInfo, otaIngInfo }) {
  const offered = upgradeFirewareInfo.firewareVersion
  // The comparison with `undefined` lets an update at 0 % count as running. Success or an error
  // ends it, even if a progress is still given.
  const isRunning = otaIngInfo.progress !== undefined && !otaIngInfo.success && !otaIngInfo.error
  // With version 1.0.0 running, an offer of 1.1.0 shows the button, but an offer of 1.0.0 or none
  // doesn't.
  const hasOffer = offered && offered !== firewareVersion
  const update = make('button', {
    textContent: `${firmwareWords.update} ${offered}`,
    // The answer isn't used here. The page learns of the progress from the firmware messages that
    // it listens to below.
    onclick: () => request('QXSDK_CONTROL_OTA', { deviceid }),
  })
  firmware.replaceChildren(
    make('h2', { textContent: `${firmwareWords.firmware} ${firewareVersion}` }),
    ...(isRunning
      ? [
          make('p', { textContent: `${firmwareWords.running} ${otaIngInfo.progress} %` }),
          make('progress', { max: 100, value: otaIngInfo.progress }),
        ]
      : otaIngInfo.error
        ? [make('p', { textContent: firmwareWords.failed })]
        : hasOffer
          ? [update]
          : []),
  )
}

// A change may name only some parameters, such as the level. Merging it keeps the others as they
// were.
on('QXSDK_DEVICE_DATA_CHANGE_NOTIFY', (change) => {
  Object.assign(state, change)
  draw()
})
on('QXSDK_DEVICE_TIMERS_CHANGE_NOTIFY', listTimers)
// While the user is in the name field, a message from outside must not replace what is being
// typed.
on('QXSDK_DEVICE_INFO_CHANGE_NOTIFY', (info) => document.activeElement !== name && (name.value = info.name))
// Messages about other devices are passed over, as they would show a foreign version here.
on('QXSDK_FIREWARE_INFO_CHANGE_NOTIFY', (info) => info.deviceid === deviceid && drawFirmware(info))

document.body.append(
  drawing,
  notice,
  card(words.power, power),
  card(words.level, level),
  card(words.mode, modes),
  card(words.timers, time, make('button', { textContent: words.add, onclick: addTimer }), timers),
  make('section', {}, name, make('button', { textContent: words.save, onclick: rename })),
  firmware,
)
/**
 * The listeners are set and the page is built before this first wait, so a change that arrives
 * meanwhile is heard and the cards are already there. The power text and the mode buttons appear
 * with the first `draw`.
 */
const { data } = await request('QXSDK_GET_DEVICE_INFO', { deviceid })
Object.assign(state, data.params)
draw()
listTimers((await request('QXSDK_GET_DEVICE_TIMERS', { deviceid })).data)
drawFirmware((await request('QXSDK_GET_FIREWARE_INFO', { deviceid })).data)
