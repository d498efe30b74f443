/*
 * Checks what openList shows of a stored list, what `close` gives back, and how changes made in
 * between land in both. Lists are written as short texts, turned into documents by `aList` and
 * back by `textsOf`, so that a whole document compares as a few strings. `edit` runs the full path
 * of opening, changing and closing, and the tables feed it one case after another.
 */
import { describe, expect, it } from 'vitest'
import type { SelfData } from '../core/session/selfStock'
import { addStock, moveStock, removeStocks, type Change } from './changes'
import { openList, type View } from './openList'

/**
 * `usoption` is tried before the two letters: "usoption1" gives market usoption and symbol 1,
 * where two letters alone would give us and "option1".
 */
const stock = (id: string) => {
  const market = /^(usoption|..)/.exec(id)![0]
  return { market, symbol: id.slice(market.length) }
}

/** A list from texts such as "1: hk1 hk2", the groups in this order. */
const aList = (...groups: string[]): SelfData => ({
  version: 1,
  group: groups.map((text) => {
    // A group without stocks, such as "5:", has no space to split at. It stays whole, and parseInt
    // drops its colon.
    const [gid, ...ids] = text.split(/:? /)
    return { gid: parseInt(gid!), gname: '', list: ids.map(stock) }
  }),
})
const textsOf = ({ group }: SelfData) =>
  group.map(({ gid, list }) => [`${gid}:`, ...list.map(({ market, symbol }) => market + symbol)].join(' '))

/**
 * The texts of `shown` must be taken before the change, because the change and `close` both work
 * on the same `list` in place. For the same reason the returned `list` is the closed one, with its
 * sort numbers and hidden parts.
 */
function edit(groups: string[], change: Change = () => {}, view: Partial<View> = {}) {
  const usual = { hasOptions: true, hasOnlyOptions: false, validity: new Map() }
  const { list, close } = openList(aList(...groups), { ...usual, ...view })
  const shown = textsOf(list)
  change(list)
  return { shown, saved: textsOf(close()), list }
}

describe('what a client does not show goes back to its place', () => {
  const groups = [
    '4: hk1',
    '0: us1 usoption1 hk1',
    '6: usoption1',
    '5:',
    '1: hk1',
    '2: us1 usoption1',
    '9: hk1',
    '11: usoption1 us1',
  ]

  it('groups that the server fills, without their stocks', () => {
    const { shown, saved } = edit(groups)
    expect(shown).toEqual(groups.filter((group) => !/^[459]/.test(group)))
    // Groups 4, 5 and 9 come back at their old places but empty, so '4: hk1' is saved as '4:'.
    expect(saved).toEqual(groups.map((group) => (/^[459]/.test(group) ? group.slice(0, 2) : group)))
  })

  it('options, where the broker offers none, and with them those that are added', () => {
    // The added option finds no group 6, as that one is hidden, and makes a new one. On closing,
    // its stocks go before the hidden ones and the new group vanishes into the old: '6: usoption2
    // usoption1'. In the other groups the hidden options return at the end, which is why usoption1
    // comes after hk1 in the list of all.
    const { shown, saved } = edit(groups, addStock(stock('usoption2'), []), { hasOptions: false })
    expect(shown).toEqual(['0: us1 hk1', '1: hk1', '2: us1', '11: us1'])
    expect(saved).toEqual([
      '4:',
      '0: usoption2 us1 hk1 usoption1',
      '6: usoption2 usoption1',
      '5:',
      '1: hk1',
      '2: usoption2 us1 usoption1',
      '9:',
      '11: us1 usoption1',
    ])
  })

  it('all but options, in the edition that knows nothing else', () => {
    const { shown, saved } = edit(groups, undefined, { hasOnlyOptions: true })
    // The pattern asks for a digit after `us`, so that usoption1 does not count as a US stock.
    expect(shown.filter((group) => /hk|us\d/.test(group))).toEqual([])
    // In this view group 4 loses its stock only while the list is open, and gets it back on
    // closing.
    expect(saved.slice(0, 3)).toEqual(['4: hk1', '0: usoption1 us1 hk1', '6: usoption1'])
  })
})

// The counts compared are those of the list of all, less its stocks without a market group, and of
// groups 1, 2, 3, 7 and 10 together. In the second row 2 stands against 3, so the list is built
// again from its parts; in the last, 2 - 1 = 1 stands against 2, and xx1 is put behind the new
// list.
it.each([
  ['keeps its order while the counts agree', ['1: hk1', '0: us1 hk1', '2: us1'], undefined],
  ['is made anew, and first, when they do not', ['1: hk1 hk2', '0: us1 hk1', '2: us1'], '0: hk1 hk2 us1'],
  ['is made when it is missing', ['1: hk1', '11: hk1'], '0: hk1'],
  ['keeps stocks of markets without a group', ['0: xx1 us1', '2: us1 us2'], '0: us1 us2 xx1'],
])('the list of all %s', (_, groups, all) => {
  const others = groups.filter((group) => !group.startsWith('0'))
  expect(edit(groups).shown).toEqual(all ? [all, ...others] : groups)
})

// The list of all has six stocks here, as have groups 1, 2 and 7 together (2 + 3 + 1). Opening
// therefore leaves its order alone, and every difference comes from the change under test.
describe('changes', () => {
  const groups = [
    '0: hk1 us1 hk2 sg1 usoption1 us2',
    '1: hk1 hk2',
    '2: us1 usoption1 us2',
    '6: usoption1',
    '7: sg1',
    '11: us1',
  ]

  it.each<[string, Change, string[]]>([
    [
      'a stock joins its market and the chosen groups',
      addStock(stock('us3'), [11, 1]),
      ['0: us3 hk1 us1 hk2 sg1 usoption1 us2', '2: us3 us1 usoption1 us2', '11: us3 us1'],
    ],
    [
      'an option joins the US stocks as well',
      addStock(stock('usoption2'), []),
      [
        '0: usoption2 hk1 us1 hk2 sg1 usoption1 us2',
        '2: usoption2 us1 usoption1 us2',
        '6: usoption2 usoption1',
      ],
    ],
    ['a known stock joins only the chosen group', addStock(stock('hk1'), [11]), ['11: hk1 us1']],
    [
      'a market without a group gets one',
      addStock(stock('sh1'), []),
      ['0: sh1 hk1 us1 hk2 sg1 usoption1 us2', '3: sh1'],
    ],
    ['a stock leaves one group of the user', removeStocks([stock('us1')], 11), ['11:']],
    [
      'a stock leaves the whole list',
      removeStocks([stock('us1')]),
      ['0: hk1 hk2 sg1 usoption1 us2', '2: usoption1 us2', '11:'],
    ],
    [
      'its market follows a move among all',
      moveStock(stock('hk2'), 0, 0),
      ['0: hk2 hk1 us1 sg1 usoption1 us2', '1: hk2 hk1'],
    ],
    [
      'a move in a market changes only its places among all',
      moveStock(stock('us2'), 2, 0),
      ['0: hk1 us2 hk2 sg1 us1 usoption1', '2: us2 us1 usoption1'],
    ],
    [
      'no group follows a stock of Singapore',
      moveStock(stock('sg1'), 0, 0),
      ['0: sg1 hk1 us1 hk2 usoption1 us2'],
    ],
  ])('%s', (_, change, changed) => {
    const { saved, list } = edit(groups, change)
    expect(saved.filter((group) => !groups.includes(group))).toEqual(changed)
    // Nothing may vanish or appear twice: the sh1 case has the six groups from before and group 3,
    // so seven.
    expect(saved).toHaveLength(new Set([...groups, ...changed].map((group) => parseInt(group))).size)
    // `close` numbers the stocks of each group by place, starting at 0.
    for (const { list: stocks } of list.group)
      expect(stocks.map(({ sort }) => sort)).toEqual([...stocks.keys()])
  })

  // Both lists share hk1 alone, so it keeps its place among all although it moves ahead of hk3 in
  // its market.
  it('a move loses no stock that only one of the lists holds', () => {
    const uneven = ['0: hk1 hk2 us1', '1: hk3 hk1', '2: us1']
    expect(edit(uneven, moveStock(stock('hk1'), 1, 0)).saved).toEqual([uneven[0], '1: hk1 hk3', uneven[2]])
  })
})
