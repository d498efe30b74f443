/*
 * Turns a running number into an invented company name in three scripts. `scatter` spreads the
 * number over all combinations of the syllable tables, and its remainders and quotients then pick
 * one entry from each. The same number gives the same name as long as the tables keep their order
 * and length.
 */
import { at } from '../../src/core/at'
import type { Text } from '../../src/core/texts/texts'
import { throwDice } from './chance'

/** Syllables of invented names: simplified, traditional, in letters. */
type Syllable = readonly [string, string, string]

/**
 * Entries are parted by blanks, so each joined piece of a table but the last must end in one. The
 * cast checks nothing: an entry needs exactly three parts.
 */
const read = (text: string) => text.split(' ').map((entry) => entry.split('/') as unknown as Syllable)

/** Two of them make a Chinese company. */
const firstCharacters = read(
  '澜/瀾/Lan 翊/翊/Yi 湛/湛/Zhan 曜/曜/Yao 洵/洵/Xun 珩/珩/Heng 霁/霽/Ji 昱/昱/Yu 峤/嶠/Qiao 璟/璟/Jing 骁/驍/Xiao 沐/沐/Mu ' +
    '岚/嵐/Lan 煜/煜/Yu 琛/琛/Chen 峪/峪/Yu 屿/嶼/Yu 漪/漪/Yi 铎/鐸/Duo 笙/笙/Sheng 芷/芷/Zhi 彧/彧/Yu 濯/濯/Zhuo 赟/贇/Yun ' +
    '槿/槿/Jin 朔/朔/Shuo 榆/榆/Yu 溯/溯/Su 韬/韜/Tao 瑾/瑾/Jin 旻/旻/Min 淮/淮/Huai 琢/琢/Zhuo 砚/硯/Yan 筠/筠/Yun 郢/郢/Ying ' +
    '颢/顥/Hao 澍/澍/Shu 桉/桉/An 鹭/鷺/Lu',
)
const secondCharacters = read(
  '屹/屹/Yi 垣/垣/Yuan 衡/衡/Heng 岑/岑/Cen 珂/珂/Ke 棠/棠/Tang 澈/澈/Che 昀/昀/Yun 帆/帆/Fan 禾/禾/He 嵘/嶸/Rong 骞/騫/Qian ' +
    '溪/溪/Xi 迦/迦/Jia 柏/柏/Bai 霄/霄/Xiao 钧/鈞/Jun 桓/桓/Huan 漳/漳/Zhang 璞/璞/Pu 舟/舟/Zhou 汀/汀/Ting 峻/峻/Jun 彦/彥/Yan ' +
    '泓/泓/Hong 曦/曦/Xi 翎/翎/Ling 筑/筑/Zhu 灏/灝/Hao 岱/岱/Dai 祁/祁/Qi 楷/楷/Kai 沅/沅/Yuan 黎/黎/Li 焱/焱/Yan 弈/弈/Yi ' +
    '昊/昊/Hao 绮/綺/Qi 韵/韻/Yun 拓/拓/Tuo',
)

/** Three of them make a company from elsewhere. */
const firstSyllables = read(
  '布伦/布倫/Bren 卡尔/卡爾/Cal 多尔/多爾/Dor 埃尔/埃爾/El 法恩/法恩/Farn 加尔/加爾/Gal 哈尔/哈爾/Har 艾斯/艾斯/Is 乔尔/喬爾/Jor 凯尔/凱爾/Kel ' +
    '洛恩/洛恩/Lorn 马恩/馬恩/Marn 内夫/內夫/Nev 奥尔/奧爾/Or 佩尔/佩爾/Pel 奎恩/奎恩/Quen 罗斯/羅斯/Ros 塞尔/塞爾/Sel 塔恩/塔恩/Tarn 乌尔/烏爾/Ul ' +
    '范德/范德/Vand 韦克/韋克/Wex 亚尔/亞爾/Yar 泽尔/澤爾/Zel',
)
/**
 * Latin forms here and in the last table are in lower case, as they never begin a name.
 */
const middleSyllables = read(
  '多/多/do 梅/梅/me 里/里/ri 维/維/vi 纳/納/na 托/托/to 莱/萊/le 巴/巴/ba 西/西/si 罗/羅/ro 卡/卡/ca 米/米/mi',
)
const lastSyllables = read(
  '克/克/ck 恩/恩/n 斯/斯/x 顿/頓/ton 维尔/維爾/vale 达因/達因/dyne 兰德/蘭德/land 隆/隆/ron 姆/姆/m 特/特/nt 菲尔德/菲爾德/field 伍德/伍德/wood',
)

/** Distinct names by number, in an order that looks like none. */
export function chineseName(which: number): Text {
  // 40 times 40 entries give 1600 names. 7919 is prime and doesn't divide that, so no number comes
  // twice within a round; table sizes must keep it so. 84 picks entries 4 and 2: Xunheng. Latin
  // forms can coincide, as several characters share a spelling.
  const number = scatter(which, firstCharacters.length * secondCharacters.length)
  const first = at(firstCharacters, number % firstCharacters.length)
  const second = at(secondCharacters, Math.floor(number / firstCharacters.length))
  return [first[0] + second[0], first[1] + second[1], first[2] + second[2].toLowerCase()]
}

/**
 * Works like `chineseName` with three digits: of 3456 combinations, 1000 picks entries 16, 5 and
 * 3, which make Roston.
 */
export function foreignName(which: number): Text {
  const [a, b, c] = [firstSyllables, middleSyllables, lastSyllables]
  const number = scatter(which, a.length * b.length * c.length)
  const parts = [
    at(a, number % a.length),
    at(b, Math.floor(number / a.length) % b.length),
    at(c, Math.floor(number / a.length / b.length)),
  ]
  const inLanguage = (language: 0 | 1 | 2) => parts.map((part) => part[language]).join('')
  return [inLanguage(0), inLanguage(1), inLanguage(2)]
}

/** A number below `count` for each, none twice before all have come. */
const scatter = (which: number, count: number) =>
  (which * 7919 + (throwDice(3, Math.floor(which / count)) % count)) % count

/**
 * A name without a traditional form lends its simplified one. `blank` parts only the Latin forms.
 */
export const joinNames = (first: Text, second: Text, blank = ' '): Text => [
  first[0] + second[0],
  (first[1] ?? first[0]) + (second[1] ?? second[0]),
  first[2] + blank + second[2],
]
