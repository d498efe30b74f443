import { GLANCE, QUICK } from '../timing'
import { isTextField, isWriting } from './keys'
import { suppress } from './onePress'

/** What comes up to be answered, maybe long after the press that has led to it. A form is opened to be filled in. */
const QUESTION = '.el-message-box, .order-confirm-dialog'
/** Shows the user what he has just put together himself. */
const KNOWN = '.is-known'
/** In milliseconds. Who has answered too soon was impatient: only a pause tells that he has looked. */
const PAUSE = 750

const questionOf = (target: EventTarget | null) => (target as Element).closest?.(QUESTION)

/** The question that got the keyboard last, whether the press just before has asked for it, and until when it is unread. */
let newest: Element | undefined
let isAskedFor = false
let unreadUntil = 0
/** The press before: its key, if it was one, and whether he was filling in a field. */
let last = { code: '', isFilling: false, at: -Infinity }

/** No key answers a question that its user has not seen yet: it was meant for what stood there before. */
export function letQuestionsBeRead() {
  window.addEventListener('keydown', (event) => isUnread(event) && suppress(event), true)
  window.addEventListener(
    'pointerdown',
    ({ target, timeStamp }) => (last = { code: '', isFilling: isTextField(target), at: timeStamp }),
    true,
  )
  window.addEventListener('focusin', noteQuestion, true)
  // Who fills in a question has seen it.
  window.addEventListener('input', ({ target }) => questionOf(target) && (unreadUntil = 0), true)
}

function noteQuestion({ target, timeStamp }: FocusEvent) {
  const question = questionOf(target)
  if (!question || question === newest) return
  newest = question
  isAskedFor = question.matches(KNOWN) && timeStamp - last.at < GLANCE
  unreadUntil = timeStamp + QUICK
}

function isUnread(event: KeyboardEvent): boolean {
  const { code, target, timeStamp: time } = event
  const question = questionOf(target)
  // On the button of a question nothing is written, but who tries to thinks that he is still in his field.
  const isFilling = isWriting(event) && (!!question || isTextField(target))
  // Who orders by one press and confirms by another means both, however quick he is.
  const isMeant = question && isAskedFor && last.code !== code && !last.isFilling
  if (!question || isMeant || isFilling) last = { code, isFilling, at: time }
  if (!question || isMeant || time >= unreadUntil) return false
  const isAnswer = /^(Enter|NumpadEnter|Space)$/.test(code) // by Escape nothing is agreed to
  unreadUntil = time + (isAnswer ? PAUSE : QUICK)
  return isAnswer
}
