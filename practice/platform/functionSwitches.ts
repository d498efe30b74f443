/**
 * Gathers the names of the switches that are on in one list, then turns the list into a record in
 * which each name is true. The spreads only group names on a line, except the one that combines
 * four validities with three markets into twelve names, such as order_time_gtc_hk. Adding or
 * removing a name is all it takes to change a switch. A name that is not listed reads as undefined
 * rather than false, so a check must not compare with false.
 */
const on = [
  // Log-in and settings
  ...['setting_2FA', 'setting_password_id_verification', 'setting_lang_simple', 'setting_lang_en'],
  ...['setting_login2fa_sms_verification', 'setting_login2fa_mail_verification'],
  'account_login_first', // `npm start` names an account to log in with

  // Quotes and news
  ...['optional_hk', 'optional_us', 'optional_zht', 'market_hk_index', 'market_cn_index'],
  ...['option_stock_op', 'option_optional', 'option_price_calculator', 'stock_arcabook', 'my_quote_apply'],
  'stock_grey_quote_futu',
  ...['news_fast_hk', 'news_fast_us', 'news_fast_cn', 'news_recommendation'],

  // Trading
  ...['trade_account_hk', 'trade_account_us', 'trade_account_cn', 'trade_account_of', 'trade_account_bonds'],
  ...['option_account_open', 'order_us_short'],
  ...['order_limit_hk', 'order_normal_limit_hk', 'order_market_hk', 'order_special_limit_hk'],
  ...['order_bidding_hk', 'order_bidding_limit_hk', 'order_limit_cn'],
  ...['order_limit_us', 'order_market_us', 'order_before_after_limit_us', 'order_nighttrading_us'],
  ...['gtc', 'gtd', 'fok', 'fak'].flatMap((validity) =>
    ['hk', 'us', 'ashare'].map((market) => `order_time_${validity}_${market}`),
  ),
  ...['condition_hkmkt', 'condition_usmkt', 'condition_cnmkt', 'condition_gtdorder'],
  ...['ayers_condition_rises_to_trigger_price', 'ayers_condition_falls_to_trigger_price'],
  ...['ayers_condition_stop_loss_call', 'ayers_condition_twoway_limit_order'],
  ...['hide_zeroposition', 'available_purchase_loan'],
  ...['currency_exchange', 'order_transferfund', 'order_commission', 'deposit_icon', 'withdraw_icon'],
  ...['into_stock_hk', 'into_stock_us', 'into_stock_cn'],
  'ipo_hk_cash',
]

/** What the practice broker offers. A switch that is not here is off. */
export const functionSwitches: Record<string, boolean> = Object.fromEntries(on.map((name) => [name, true]))
