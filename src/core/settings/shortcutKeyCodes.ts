const FUNCTION_KEYS = ['F1', 'F2', 'F3', 'F4', 'F5', 'F6', 'F7', 'F8', 'F9', 'F10', 'F11', 'F12']
const LETTERS = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ']
const DIGITS = [...'0123456789']

/** Name of each physical key, by its code in keyboard events. Combinations are written with these names. */
export const shortcutKeyCodes: Readonly<Record<string, string>> = {
  ...Object.fromEntries(FUNCTION_KEYS.map((key) => [key, key.toLowerCase()])),
  ...Object.fromEntries(LETTERS.map((letter) => [`Key${letter}`, letter.toLowerCase()])),
  ...Object.fromEntries(DIGITS.map((digit) => [`Digit${digit}`, digit])),
  ...Object.fromEntries(DIGITS.map((digit) => [`Numpad${digit}`, `Numpad${digit}`])),
  NumLock: 'NumLock',
  Tab: 'tab',
  Insert: 'insert',
  Delete: 'delete',
  Escape: 'esc',
  Space: 'space',
  Enter: 'enter',
  Backspace: 'backspace',
  ArrowUp: 'up',
  ArrowDown: 'down',
  ArrowLeft: 'left',
  ArrowRight: 'right',
  Home: 'home',
  End: 'end',
  PageUp: 'pageup',
  PageDown: 'pagedown',
  Backquote: '`',
  Minus: '-',
  Equal: '=',
  BracketLeft: '[',
  BracketRight: ']',
  Backslash: '\\',
  Semicolon: ';',
  Quote: "'",
  Comma: ',',
  Period: '.',
  Slash: '/',
}
