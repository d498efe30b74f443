/*
 * Builds the flat lint configuration for scripts and Vue components from shared presets, followed
 * by the project's own rules. A later entry overrides an earlier one for the files it matches, so
 * the project's block has to stay behind the presets whose rules it switches off. The last entry
 * adds two bans on syntax for the sources alone.
 */
import js from '@eslint/js'
import vue from 'eslint-plugin-vue'
import globals from 'globals'
import ts from 'typescript-eslint'
import folders from './scripts/lint/folders.js'

/**
 * The first entry holds nothing but ignores, which makes it count for the whole run. The last one
 * exempts the TypeScript files directly in src/core/input from both bans, the one on imports too.
 * There, import './a.css' passes, while import './a' is an error because it names nothing.
 */
export default ts.config(
  { ignores: ['dist', 'node_modules', '.cache', 'test-results'] },
  js.configs.recommended,
  ...ts.configs.recommended,
  ...vue.configs['flat/recommended'],
  {
    languageOptions: {
      globals: { ...globals.browser, ...globals.node },
      parserOptions: { parser: ts.parser },
    },
    plugins: { folders },
    rules: {
      'folders/imports': 'error',
      'no-duplicate-imports': ['error', { allowSeparateTypeImports: true }],
      'no-undef': 'off', // the type check does it
      '@typescript-eslint/no-unused-vars': ['error', { varsIgnorePattern: '^_', argsIgnorePattern: '^_' }],
      '@typescript-eslint/no-empty-function': 'off',
      'vue/multi-word-component-names': 'off',
      'vue/require-default-prop': 'off',
      // Layout is Prettier's.
      'vue/html-closing-bracket-newline': 'off',
      'vue/html-indent': 'off',
      'vue/html-self-closing': 'off',
      'vue/max-attributes-per-line': 'off',
      'vue/multiline-html-element-content-newline': 'off',
      'vue/singleline-html-element-content-newline': 'off',
    },
  },
  {
    files: ['src/**'],
    ignores: ['src/core/input/*.ts'],
    rules: {
      'no-restricted-syntax': [
        'error',
        {
          selector: 'CallExpression[callee.property.name="addEventListener"][arguments.0.value="keydown"]',
          message: 'Keys behind an open question do nothing: listen by useKeys, useHotKeys or onKeys.',
        },
        {
          selector: 'ImportDeclaration[specifiers.length=0]:not([source.value=/\\.css$/])',
          message:
            'The build leaves out a module of which nothing is used: export what it does, and call it.',
        },
      ],
    },
  },
)
