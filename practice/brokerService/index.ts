import type { Broker } from '../broker/broker'
import { below, type Service } from '../service'
import { brokerInfo } from './brokerInfo'
import { login } from './login'
import { user } from './user'

/** The broker's own service: logins, accounts, and what the broker publishes. */
export const brokerService = (broker: Broker): Service =>
  below('/lumo-desk', { ...login(broker), ...user(broker), ...brokerInfo() })
