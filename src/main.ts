/*
 * Brings in the theme's styles first, then starts the application.
 */
import './core/theme/theme.css'
import { start } from './app/start'

start()
