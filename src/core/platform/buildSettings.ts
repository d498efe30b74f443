/** Everything that differs from one installation to the next. README.md tells what each field is for. */
export interface BuildSettings {
  /** Edition code of the broker that the client is built for. */
  brokerCode: string
  environment: Environment
  /** Passphrase of the secret entries in the settings file. */
  settingsPassphrase: string
  /** Key under which the servers encrypt credentials of the object store. */
  credentialKey: string
  /** Origin of the broker's page that frames the edition quelvar; without it, that page gets no messages. */
  hostPageOrigin?: string
  /** Address of the broker's web site, where users get real-time quotes; without it, links there do nothing. */
  websiteHost?: string
  /** Page that explains how an option order changes an account; without it, its preview has no link. */
  accountHelpPage?: string
  /** Windows of the desktop program offer price alerts. */
  priceAlerts?: boolean
  /**
   * RSA public keys under which phone numbers and passwords travel: production, and all other environments.
   * DER in Base64, without marker lines.
   */
  loginKeys: { production: string; test: string }
  hosts: HostSettings
}

export type Environment = 'sit' | 'uat' | 'pro'

/** The names from which the service addresses are formed. Every host may carry a port. */
export interface HostSettings {
  /** False only where the services run on this machine. */
  secure: boolean
  /** Domain of the platform by environment, and the brokers' own domains by edition. */
  domain: { pro: string; uat: string; own: Record<string, string> }
  /** Hosts that serve all editions, quotes and push in acceptance too. */
  quote: string
  push: string
  trade: { pro: string; uat: string }
  /** Hosts of the test environment. A switch can send the acceptance environment to its quotes and push. */
  sit: { pages: string; quote: string; push: string; trade: string; broker: string }
  /** Addresses of editions that follow no rule. */
  norbe: { pages: string; broker: string }
  appType68: Record<'pro' | 'other', { pages: string; broker: string }>
  /** Page hosts at which the edition quelvar is served. */
  quelvar: { pro: string[]; uat: string[] }
  bucketAccount: string
  /** The object store: what follows the region in the host name of a bucket. */
  store: string
}
