import { ref, watch, type EmitFn } from 'vue'
import { ChainSide, codeOn, type ContractSide, type OptionChainRow } from './chainRows'
import type { ChainLines } from './useChainLines'

/** Contracts are told by their codes. */
export interface ContractEvents {
  select: [code: string]
  /** By a double click. */
  open: [code: string]
  menu: [code: string, event: MouseEvent]
  /** The pointer has come to the best price of a side. */
  'hover-price': [code: string, key: 'askPrice' | 'bidPrice', event: MouseEvent]
}

interface Options extends Pick<ChainLines, 'lines' | 'scrollToLine'> {
  callPutType: () => ChainSide
  /** Code of the highlighted contract. */
  selected: () => string | undefined
  emit: EmitFn<ContractEvents>
}

const rowAt = ({ target }: Event) => (target as Element).closest<HTMLElement>('[data-code]')
const codeAt = (event: Event) => rowAt(event)?.dataset.code
const isTouch = (event: MouseEvent) => (event as PointerEvent).pointerType === 'touch'

/** What the user does with the contracts of a chain by pointer and keys. */
export function useContractChoice({ callPutType, selected, lines, scrollToLine, emit }: Options) {
  /** Of the two contracts of a strike, the one meant by a click on the strike itself. */
  const side = ref<ContractSide>(callPutType() || ChainSide.call)
  watch(callPutType, (chosen) => (side.value = chosen || ChainSide.call))

  const isChosen = ({ call, put }: OptionChainRow) => {
    const code = selected()
    return !!code && (call === code || put === code)
  }

  function select(event: Event, clickedSide = side.value) {
    side.value = clickedSide
    const code = codeAt(event)
    if (code) emit('select', code)
    return code
  }
  function reachPrice(event: MouseEvent) {
    const key = (event.target as HTMLElement).dataset.key as 'askPrice' | 'bidPrice' | undefined
    const code = codeAt(event)
    if (key && code) emit('hover-price', code, key, event)
  }

  /** The strike that the pointer is on, and on which side of it. */
  const hovered = ref<{ top: string; side: ContractSide }>()

  return {
    side,
    isChosen,
    hovered,
    select,

    /** A finger reaches a price with its click, which would close what has opened before. */
    click(event: MouseEvent, side: ContractSide) {
      select(event, side)
      if (isTouch(event)) reachPrice(event)
    },
    open(event: MouseEvent) {
      const code = codeAt(event)
      if (code) emit('open', code)
    },
    openMenu(event: MouseEvent, clickedSide?: ContractSide) {
      const code = select(event, clickedSide)
      if (code) emit('menu', code, event)
    },
    hover(event: PointerEvent, side = hovered.value?.side ?? ChainSide.call) {
      const row = rowAt(event)
      hovered.value = row ? { top: row.style.top, side } : undefined
      if (!isTouch(event)) reachPrice(event)
    },

    /** On the side that was clicked or reached, keys go on from the highlighted contract. */
    followKey(event: KeyboardEvent, side: ContractSide) {
      const codes = lines.value.map((line) => line && codeOn(line.row, side))
      const from = lines.value.findIndex((line) => line && isChosen(line.row))
      // The ticket may hold one of another chain.
      if (event.key === 'Enter' && from >= 0) emit('open', selected()!)
      const next = {
        ArrowUp: codes.findLastIndex((code, place) => code && place < from),
        ArrowDown: codes.findIndex((code, place) => code && place > from),
      }[event.key]
      if (next === undefined) return
      event.preventDefault()
      if (!codes[next]) return // there is no further one
      emit('select', codes[next])
      for (const line of [next - 1, next]) scrollToLine(line) // the bar of its expiry may cover the first
    },
  }
}
