import { $env } from '../core/environment/env'

/** By the classes of the root element the styles know skin, language and place. */
export function putRootClasses(root = document.documentElement) {
  const classes = {
    'kq-root-mainland': $env.isMainland,
    'kq-root-hk': $env.isHk,
    'kq-lang-cn': $env.isLangZhCn,
    'kq-lang-hk': $env.isLangZhHk,
    'kq-lang-en': $env.isLangEn,
    'kq-plat-mac': $env.isMac,
    'kq-plat-win': $env.isWin,
    'kq-skin-black': $env.skinBlack,
    'kq-skin-white': $env.skinWhite,
    'kq-skin-beige': $env.skinBeige,
    'kq-quelvar': $env.isQuelvar,
  }
  for (const [name, holds] of Object.entries(classes)) root.classList.toggle(name, holds)
  root.lang = { '1': 'zh-Hans', '2': 'zh-Hant', '3': 'en' }[$env.langType]
}
