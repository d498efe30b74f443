import { QUICK } from '../timing'
import { ACTS, isTextField, isWriting } from './keys'
import { suppress } from './onePress'

/** Comes up because the user has just asked for it, and as he knows it. */
const ASKED_FOR = '.order-confirm-dialog'
/** What comes up to be answered, maybe long after the press that has led to it. A form is opened to be filled in. */
const QUESTION = `.el-message-box, ${ASKED_FOR}`
/** In milliseconds. Who has answered too soon was impatient: only a pause tells that he has looked. */
const PAUSE = 750

const questionOf = (target: EventTarget | null) => (target as Element).closest?.(QUESTION)

/** The question that got the keyboard last, and until when nobody can have read it. */
let newest: Element | undefined
let unreadUntil = 0
/** The press before: its key, if it was one, and whether he was filling in a field. */
let last = { code: '', isFilling: false }

/** No key answers a question that its user has not seen yet: it was meant for what stood there before. */
export function letQuestionsBeRead() {
  window.addEventListener('keydown', (event) => isUnread(event) && suppress(event), true)
  window.addEventListener(
    'pointerdown',
    ({ target }) => (last = { code: '', isFilling: isTextField(target) }),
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
  unreadUntil = timeStamp + QUICK
}

function isUnread(event: KeyboardEvent): boolean {
  const { code, target, timeStamp: time } = event
  const question = questionOf(target)
  // On the button of a question nothing is written, but who tries to thinks that he is still in his field.
  const isFilling = isWriting(event) && (!!question || isTextField(target))
  // Who orders by one press and confirms by another means both, however quick he is.
  const isMeant = question?.matches(ASKED_FOR) && last.code !== code && !last.isFilling
  if (!question || isMeant || isFilling) last = { code, isFilling }
  if (!question || isMeant || time >= unreadUntil) return false
  const isAnswer = ACTS.test(code)
  unreadUntil = time + (isAnswer ? PAUSE : QUICK)
  return isAnswer
}
