import type { Text } from '../../../../core/texts/texts'
import type { StatementKind } from '../../../finance/statements'

/**
 * The lines of each statement in their order: the field that has the figures, and the label. A heading has no field.
 * Where there is no English label, the traditional one serves.
 */
export type StatementForm = Record<StatementKind, readonly (readonly [field: string, label: Text])[]>
