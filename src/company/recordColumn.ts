/** One column of a list of records. The first column is on the left, the others on the right, unless `align` says so. */
export interface RecordColumn<Row> {
  title: string
  text(row: Row): string | undefined
  align?: 'left' | 'right'
  /** In any measure of the style sheets. Columns without it share what is left. */
  width?: string
  /** Its sign colours the text. */
  change?(row: Row): number | undefined
}
