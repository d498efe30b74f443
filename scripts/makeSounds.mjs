// Makes the short sounds that the client plays. They are kept in the repository: run this again only to
// change one. The one in MP3 needs the program `lame` (Debian's package of that name).
import { execFileSync } from 'node:child_process'
import { writeFileSync } from 'node:fs'
import path from 'node:path'

const RATE = 22050
const folder = path.resolve(import.meta.dirname, '../src/assets/sounds')

/** The partials of a tone: multiple of its pitch, and loudness. */
const timbres = {
  pure: { 1: 1 },
  soft: { 1: 1, 2: 0.25, 3: 0.08 },
  bell: { 1: 1, 2.76: 0.5, 5.4: 0.25 },
  reed: { 1: 1, 2: 0.6, 3: 0.5, 4: 0.3, 5: 0.2 },
  square: { 1: 1, 3: 0.33, 5: 0.2, 7: 0.14 },
  wood: { 1: 1, 2.4: 0.6, 4.1: 0.3 },
}

/** Pitch in hertz at a time for a time, in seconds. */
const sounds = {
  approval: 'soft: 659 at 0 for 0.14, 988 at 0.12 for 0.35',
  trade: 'bell: 784 at 0 for 0.3, 1175 at 0.1 for 0.45',
  chimes: 'bell: 1047 at 0 for 0.6, 880 at 0.14 for 0.6, 698 at 0.28 for 0.7',
  dice: 'wood: 420 at 0 for 0.05, 510 at 0.09 for 0.05, 390 at 0.16 for 0.05, 460 at 0.21 for 0.05, 350 at 0.25 for 0.08',
  digital: 'square: 1319 at 0 for 0.07, 1319 at 0.1 for 0.07, 1760 at 0.2 for 0.12',
  game: 'square: 523 at 0 for 0.08, 659 at 0.08 for 0.08, 784 at 0.16 for 0.08, 1047 at 0.24 for 0.2',
  notify: 'soft: 880 at 0 for 0.4',
  ring: 'bell: 1568 at 0 for 0.12, 1568 at 0.1 for 0.12, 1568 at 0.2 for 0.12, 1568 at 0.3 for 0.4',
  stone: 'wood: 240 at 0 for 0.09, 180 at 0.12 for 0.12',
  complete: 'soft: 523 at 0 for 0.15, 659 at 0.12 for 0.15, 784 at 0.24 for 0.4',
  horn: 'reed: 311 at 0 for 0.45',
  mantrade: 'reed: 392 at 0 for 0.16, 523 at 0.18 for 0.3',
  orderSent: 'pure: 988 at 0 for 0.08, 1319 at 0.07 for 0.22',
  request: 'pure: 784 at 0 for 0.12, 784 at 0.16 for 0.12',
}

for (const [name, score] of Object.entries(sounds)) {
  const wave = toWave(play(score))
  if (name !== 'dice') writeFileSync(path.join(folder, `${name}.wav`), wave)
  else execFileSync('lame', ['--quiet', '-b', '48', '-', path.join(folder, `${name}.mp3`)], { input: wave })
}

/** Samples from -1 to 1. Every note fades from its start, over its length to a hundredth. */
function play(score) {
  const partials = Object.entries(timbres[score.split(':')[0]])
  const notes = [...score.matchAll(/([\d.]+) at ([\d.]+) for ([\d.]+)/g)].map((note) =>
    note.slice(1).map(Number),
  )
  const end = Math.max(...notes.map(([, start, length]) => start + length))
  const samples = new Float64Array(Math.ceil(end * RATE))
  for (const [pitch, start, length] of notes) {
    const first = Math.round(start * RATE)
    const count = Math.min(Math.floor(length * RATE), samples.length - first)
    for (let i = 0; i < count; i++) {
      const time = i / RATE
      const loudness = Math.min(time / 0.003, 1, (length - time) / 0.01) * 0.01 ** (time / length)
      for (const [multiple, share] of partials)
        samples[first + i] += loudness * share * Math.sin(2 * Math.PI * pitch * multiple * time)
    }
  }
  const loudest = samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0)
  return samples.map((sample) => (0.6 * sample) / loudest)
}

/** A WAVE file with one channel of 16 bits. */
function toWave(samples) {
  const file = Buffer.alloc(44 + 2 * samples.length)
  file.write('RIFF', 0)
  file.writeUInt32LE(file.length - 8, 4)
  file.write('WAVEfmt ', 8)
  file.writeUInt32LE(16, 16)
  file.writeUInt16LE(1, 20)
  file.writeUInt16LE(1, 22)
  file.writeUInt32LE(RATE, 24)
  file.writeUInt32LE(2 * RATE, 28)
  file.writeUInt16LE(2, 32)
  file.writeUInt16LE(16, 34)
  file.write('data', 36)
  file.writeUInt32LE(2 * samples.length, 40)
  samples.forEach((sample, i) => file.writeInt16LE(Math.round(32767 * sample), 44 + 2 * i))
  return file
}
