/** Colours of an indicator's lines, in the order in which it gives them. */
export const lineColors = ['#FF7A0E', '#51C0E1', '#C985C2', '#006FD9', '#5CA588'] as const
