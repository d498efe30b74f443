/*
 * Starts the practice server on PORT, or 8400 without it.
 */
import { createPractice } from './server'

await createPractice({ port: Number(process.env.PORT ?? 8400) })
