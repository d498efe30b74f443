/** The first field of a form that still has to be filled. */
export const findGap = (form: HTMLElement) =>
  [...form.querySelectorAll<HTMLInputElement>('.el-input__inner')].find(({ value }) => !value)
