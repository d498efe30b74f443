/** The characters of the practice market's names, by their sound. */
const sounds = `
ai艾埃 an桉 ao奥 ba巴 bai百 ban板半 bao保 bei倍备 bi币 biao标 bo波柏 bu布部 cai材 can餐 cen岑 chan产
che车澈 chen琛 chi池 chou筹 chuan传 chuang创 cun村 da达大 dai岱 dao道导 de德 di地低 dian电店 dong动
dun顿 duo多铎 en恩 er尔 fa法发 fan范帆 fang房 fei菲费 fu夫服伏 gang钢港 gao高 gong工 gou购 gu沽 guan管
guang光 guo国 ha哈 hang行航 hao灏颢昊 he和禾 heng恒珩衡 hong红泓 hu沪互 hua化 huai淮 huan桓 huo货
ji技基纪机济计霁 jia加驾家迦 jian件建 jiao教交 jin金瑾槿 jing经璟 jiu酒 ju据居 jun峻钧 ka卡 kai凯开楷 ke科克珂 kong空
kou口 kuang矿 kui奎 lai莱 lan兰岚澜 lao老 li里理力黎 lian联 liang量 liao料疗 ling零翎 liu流 long隆 lu鹭
lun伦 luo罗洛络 lv率旅 ma马 mei煤媒梅 mi迷米 min旻 mu姆母沐 na纳 nei内 neng能 ni你 niu牛 nong农 pei佩配
pian片 pin品 pu普璞 qi企汽气器绮祁 qian骞 qiao乔峤 qing氢 qiong琼 quan券 ran燃然 ren人 rong融嵘 ruan软
sai塞 se色 shang上 she设 shen深 sheng生笙 shi石食驶饰 shou售 shu数属澍 shuo朔 si斯 su素溯 suan算 ta塔
tan炭碳 tang棠 tao韬 te特 ti体 tian天 tie铁 ting汀 tong通 tuo托拓 wang网 wei维韦卫微 wu伍乌务物无 xi西戏曦溪
xian险 xiang乡 xiao消骁霄 xie械 xin信新芯心 xing星兴 xiong熊 xue学 xun洵 ya亚压 yan彦砚焱 yang养 yao药曜
ye业 yi医漪翊弈屹 yin因银饮 ying郢 you油有游 yu育彧峪煜昱榆娱屿 yuan源沅垣 yun运云昀筠赟韵 zao造 ze泽 zhan湛 zhang漳
zhen振 zheng证 zhi指制智置芷 zhong中 zhou舟 zhu筑 zhuang装 zhuo琢濯 zi子自字 zuo做`

/**
 * Turns the table inside out, from sounds to characters: the entry `ai艾埃` becomes the pairs 艾 to
 * `ai` and 埃 to `ai`. Each character has one sound, and if it stood in two entries the later would
 * win.
 */
const soundOf = new Map(
  sounds
    .trim()
    .split(/\s+/)
    .flatMap((entry) => {
      // The letters up to the first other character are the sound, the rest its characters. An
      // entry without both would not match, and the module would throw while loading.
      const [, sound = '', characters = ''] = /^([a-z]+)(.+)$/.exec(entry)!
      return [...characters].map((character) => [character, sound] as const)
    }),
)

/** A Chinese name as people type it: in full, and in a hurry by the first letter of each sound. */
export function pinyinOf(name: string): [full: string, initials: string] {
  // Characters without an entry stand for themselves in lower case, so 恒生指数 gives
  // `hengshengzhishu` and `hszs`, while a Latin name gives the same text twice.
  const parts = [...name].map((character) => soundOf.get(character) ?? character.toLowerCase())
  return [parts.join(''), parts.map(([letter]) => letter).join('')]
}
