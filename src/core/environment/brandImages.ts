import { $env } from './env'

const files = import.meta.glob<string>('../../assets/brands/*/*.png', {
  eager: true,
  query: '?url&no-inline', // addresses only: a window loads the pictures that it shows
  import: 'default',
})

const addressOf = (file: string) =>
  files[`../../assets/brands/${$env.brokerCode}/${file}`] ?? files[`../../assets/brands/unbranded/${file}`]

const ink = $env.skinBlack ? '' : '--black'

/** Addresses of the edition's pictures, in the ink that the skin needs. */
export const brandImages = {
  /** 700 by 500, dark; calm where the login card and the close mark lie. */
  loginBackground: addressOf('login-bg.png'),
  /** 28 high. */
  logoBar: addressOf(`logo-bar${ink}.png`),
  /** 125 to 24, faint enough to lie behind a chart as it is. */
  watermark: addressOf(`logo-watermark${ink}.png`),
}
