/*
 * Keeps the README in step with the practice users: each needs a table row with exactly its
 * number, client ids and description, and each shared secret must stand in backticks.
 */
import { readFileSync } from 'node:fs'
import { expect, it } from 'vitest'
import { practiceSecrets, practiceUsers } from './users'

it('has every user in the README', () => {
  const readme = readFileSync('practice/README.md', 'utf8')
  const rows = readme.split('\n').map((line) => line.split('|').map((cell) => cell.trim()))
  for (const { phoneNumber, clients, shows } of practiceUsers)
    expect(rows).toContainEqual(['', phoneNumber, clients.map((one) => one.clientId).join(', '), shows, ''])
  for (const secret of Object.values(practiceSecrets)) expect(readme).toContain(`\`${secret}\``)
})
