/** The key goes into a field, so it is no command to a list. */
export const isTyping = ({ target }: KeyboardEvent) =>
  target instanceof Element && !!target.closest('input, select, textarea, [contenteditable]')
