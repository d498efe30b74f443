import type { TurnoverShare } from '../../net/calls/derivativeApi'

/** With as many decimals as it needs: 12.3%, 0.05%, 7%. */
export const shareText = ({ ratio }: TurnoverShare) => (ratio === undefined ? '--' : `${ratio / 100}%`)
