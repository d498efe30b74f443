/*
 * Lists the tabs of each market's page, in the order of their display. A tab's `value` names it
 * within its market, and `content` puts a component of its own in place of the common table. The
 * order carries meaning, because a page opens on its first tab, which is `HOT` for each market
 * here. The record is keyed by `ListMarket`, so the type checker demands tabs for a newly added
 * market.
 */
import type { Component } from 'vue'
import {
  SgStockTableDlcs,
  StockTableAh,
  StockTableAllIndustry,
  StockTableHkAdr,
  type ListMarket,
  type QuoteTab,
} from '../lists'
import SgWarrants from './SgWarrants.vue'

/**
 * Adds to the lists' own tab type what a page needs to choose a tab and its content.
 */
interface MarketTab extends QuoteTab {
  /**
   * Unique only within one market: MAIN_ALL, for example, stands under both hk and sg, so the
   * market has to go with it. The `HOT` tabs have no `content` either, and this value is what
   * tells them from tabs with the common table.
   */
  value: string
  /** What it shows, unless that is the common table. */
  content?: Component
}

/**
 * One object shared by hk, us and sg, so a change here reaches all three pages. hs has an entry of
 * its own, with the same value and component but another text.
 */
const industries: MarketTab = {
  value: 'INDUSTRY_ALL',
  text: ['行业', '行業', 'Industry'],
  type: 'industry',
  content: StockTableAllIndustry,
}

/** The overview of the whole market. */
export const HOT = 'hot'

/** The tabs of each market's page. A page opens on its first. */
export const marketPages: Record<ListMarket, readonly MarketTab[]> = {
  hk: [
    { value: HOT, text: ['港股热点', '港股熱點', 'Hot HK Stock'] },
    { value: 'HK_ALL', text: ['全部港股', '全部港股', 'All HK Stocks'] },
    { value: 'MAIN_ALL', text: ['主板 ', '主板', 'Main Board'] },
    { value: 'GEM_ALL', text: ['创业板', '創業板', 'GEM'] },
    { value: 'AH_ALL', text: ['AH股', 'AH股', 'AH Shares'], content: StockTableAh },
    industries,
    { value: 'ADR_ALL', text: ['港股ADR', '港股ADR', 'HK ADR'], content: StockTableHkAdr },
    { value: 'HSI_ALL', text: ['恒指成分股', '恒指成分股', 'HSI constituent stocks'] },
    { value: 'MKTETF_ALL', text: ['ETF'] },
  ],
  us: [
    { value: HOT, text: ['美股热点', '美股熱點', 'Hot US Stock'] },
    { value: 'US_ALL', text: ['全部美股', '全部美股', 'All US stocks'] },
    { value: 'STAR_ALL', text: ['明星股', '明星股', 'Hot Stock Pick'] },
    { value: 'CONCEPT_ALL', text: ['中概股', '中概股', 'Chinese Concept'] },
    industries,
    { value: 'ETF_ALL', text: ['ETF'], type: 'etf' },
  ],
  sg: [
    { value: HOT, text: ['新加坡热点', '新加坡熱點', 'Hot SG Stock'] },
    { value: 'SG_ALL', text: ['全部新加坡股票', '全部新加坡股票', 'All SG Stock'] },
    { value: 'MAIN_ALL', text: ['主板 ', '主板', 'Main Board'] },
    { value: 'CATA_ALL', text: ['凯利版 ', '凱利版', 'Catalist'] },
    industries,
    { value: 'REITs_ALL', text: ['房地产信托', '房地產信托', 'REITs'] },
    { value: 'MKTETF_ALL', text: ['ETF'] },
    { value: 'Warrants', text: ['认股权证', '認股權證', 'Warrants'], content: SgWarrants },
    { value: 'DLCs_ALL', text: ['每日杠杆证书', '每日槓桿證書', 'DLCs'], content: SgStockTableDlcs },
  ],
  hs: [
    { value: HOT, text: ['沪深热点', '滬深熱點', 'Hot Stock Connect'] },
    { value: 'HS_ALL', text: ['全部A股通', '全部A股通', 'All A-Shares'] },
    {
      value: 'CONCEPT_ALL',
      text: ['概念板块', '概念板塊', 'Featured In'],
      type: 'concept',
      content: StockTableAllIndustry,
    },
    {
      value: 'INDUSTRY_ALL',
      text: ['全部行业', '全部行業', 'All Industries'],
      type: 'industry',
      content: StockTableAllIndustry,
    },
  ],
}
