// The page of a curtain's motor. Opened by the scene editor it asks what the curtain shall do, and hands that back.
const { params: start, request } = globalThis.plugin
const { deviceid, entry, isCondition, operations = [], theme, colors } = start
/**
 * A tag such as "zh-CN" picks "zh" by its start. A missing tag, or one of any other language,
 * falls back to "en".
 */
const language = ['zh', 'ar'].find((one) => start.languageTag?.startsWith(one)) ?? 'en'
const words = {
  en: {
    open: 'Open',
    pause: 'Pause',
    close: 'Close',
    half: 'Half open',
    save: 'Save',
    failed: "That couldn't be kept",
  },
  zh: { open: '打开', pause: '暂停', close: '关闭', half: '半开', save: '保存', failed: '保存失败' },
  ar: { open: 'فتح', pause: 'إيقاف مؤقت', close: 'إغلاق', half: 'نصف مفتوحة', save: 'حفظ', failed: 'تعذّر الحفظ' },
}[language]

document.documentElement.dir = language === 'ar' ? 'rtl' : 'ltr'
const style = document.createElement('style')
style.textContent = `
  :root { color-scheme: ${theme} }
  body { margin: 0; padding: 24px 14px; color: ${colors.text} }
  button { display: block; width: 100%; min-height: 52px; margin-bottom: 12px; border: 0; border-radius: 16px; background: ${colors.card}; color: inherit; font: inherit }
  button[aria-pressed=true] { outline: 2px solid ${colors.accent}; color: ${colors.accent} }
  .save { margin-top: 24px; border-radius: 26px; background: ${colors.button}; color: ${colors.buttonText}; font-weight: 600 }
  p { color: ${colors.soft} }`
document.head.append(style)

/**
 * The order matters, as `draw` pairs each button with its choice by place. A condition has no
 * half-open choice, so its list holds two entries instead of three.
 */
const choices = [
  { text: words.open, key: 'curtainAction', value: 'open' },
  ...(isCondition ? [] : [{ text: words.half, key: 'curPercent', value: 50 }]),
  { text: words.close, key: 'curtainAction', value: 'close' },
]
const isSame = (a, b) => a.key === b.key && a.value === b.value
/**
 * Takes up an earlier choice: a held operation with `curPercent` 50 marks the half-open button.
 * Disabled operations don't count, and without a match nothing is chosen. The comparison is
 * strict, so the text "50" wouldn't match.
 */
let chosen = choices.find((one) => operations.some((held) => !held.disable && isSame(one, held)))

const make = (text, onclick) => Object.assign(document.createElement('button'), { textContent: text, onclick })
const notice = document.createElement('p')
const buttons = choices.map((choice) =>
  make(choice.text, () => {
    chosen = choice
    // In a scene a press is only remembered until it is saved. Elsewhere it goes to the device at
    // once, and the button is marked without waiting for the answer.
    if (entry !== 'Scene') void request('QXSDK_CONTROL_DEVICE', { deviceid, data: { [choice.key]: choice.value } })
    draw()
  }),
)
const draw = () =>
  buttons.forEach((button, place) => (button.ariaPressed = String(Boolean(chosen && isSame(choices[place], chosen)))))

/**
 * Hands the choice back as a list with one operation, or an empty list if nothing was chosen. The
 * fallback to `{}` lets the keys be read in that case, too.
 */
async function save() {
  const { taskId, triggerId, goBackKey } = start
  const { key, value } = chosen ?? {}
  const { error } = await request('QXSDK_CUSTOM_SCENE_SAVE_OPERATIONS', {
    taskId,
    triggerId,
    goBackKey,
    isCondition,
    operations: chosen ? [{ key, value, disable: false }] : [],
  })
  // A later success also clears the message of an earlier failure.
  notice.textContent = error ? words.failed : ''
}
const saveButton = make(words.save, save)
saveButton.className = 'save'
document.body.append(...buttons, ...(entry === 'Scene' ? [saveButton, notice] : []))
draw()
