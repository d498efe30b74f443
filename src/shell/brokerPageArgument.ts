/** What the script in the broker's pages must know before a page starts. */
interface BrokerPageInfo {
  /** Only pages from here get the bridge. */
  origins: string[]
  sysLangType: string
}

const NAME = '--broker-page='

export const writeBrokerPageArgument = (info: BrokerPageInfo) =>
  NAME + encodeURIComponent(JSON.stringify(info))

export function readBrokerPageArgument(args: string[]): BrokerPageInfo {
  const argument = args.find((one) => one.startsWith(NAME))!
  return JSON.parse(decodeURIComponent(argument.slice(NAME.length)))
}
