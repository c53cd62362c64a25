/*
 * Sets the lint rules in blocks that ESLint picks by file pattern: one for all TypeScript, several
 * for the app's own code in src and two for its HTML templates. For a file that matches several
 * blocks, a later setting of a rule replaces the earlier one with its options, so the order of the
 * blocks counts. The Angular processor also hands templates written inside components to the HTML
 * blocks. The project's own `layers` rule is registered here as `club/layers`.
 */
import angular from 'angular-eslint';
import { importX } from 'eslint-plugin-import-x';
import { defineConfig, globalIgnores } from 'eslint/config';
import tseslint from 'typescript-eslint';
import layers from './scripts/lint/layers.mjs';

/**
 * Stands for `a && b`, `a || b`, `a ?? b` and `a ? b : c`. The selectors below use it up to twice,
 * so they find `...{ A: 1 }`, `...(x && { A: 1 })` and `...(x ? y && { A: 1 } : z)`, but nothing
 * nested deeper. An empty `{}` passes because it has no names to misspell, and so does an object
 * with `satisfies`, as that puts another node between it and the condition.
 */
const condition = ':matches(LogicalExpression, ConditionalExpression)';

/** TypeScript doesn't report a misspelt field in `{ ...(isChild && { naem: 'Sam' }) }`. */
const noSpreadLiterals = {
  selector: [
    'SpreadElement',
    `SpreadElement > ${condition}`,
    `SpreadElement > ${condition} > ${condition}`,
  ]
    .map((parent) => `ObjectExpression > ${parent} > ObjectExpression[properties.length>0]`)
    .join(),
  message:
    'TypeScript does not check the names in a spread object. Add its type, as in `...(isChild && ({ ParentKey } satisfies Partial<Child>))`. If the fields may be undefined, write them directly.',
};

/**
 * `no-restricted-syntax` appears in two TypeScript blocks, and the lists aren't merged. The block
 * about `loadCode` therefore repeats `noSpreadLiterals`; without it, most app code would lose that
 * check. The files which that block ignores keep the list from the first one. A new restriction
 * for all TypeScript has to go into both.
 */
export default defineConfig(
  globalIgnores(['dist/', '.angular/', 'android/', 'ios/', 'test-results/']),
  {
    files: ['**/*.ts'],
    extends: [tseslint.configs.recommended],
    plugins: { 'import-x': importX },
    languageOptions: { parserOptions: { projectService: true } },
    settings: {
      'import-x/extensions': ['.ts'],
      'import-x/parsers': { '@typescript-eslint/parser': ['.ts'] },
    },
    rules: {
      '@typescript-eslint/await-thenable': 'error',
      '@typescript-eslint/no-floating-promises': 'error',
      '@typescript-eslint/no-misused-promises': ['error', { checksVoidReturn: false }],
      '@typescript-eslint/no-unused-vars': ['error', { ignoreRestSiblings: true }],
      // Finds `${money}`, which gives "12.5". Records and emails need `moneyText`: "12.50".
      '@typescript-eslint/restrict-template-expressions': [
        'error',
        {
          allowAny: true,
          allowArray: true,
          allowBoolean: true,
          allowNever: true,
          allowNullish: true,
          allowNumber: true,
          allowRegExp: true,
        },
      ],
      '@typescript-eslint/switch-exhaustiveness-check': [
        'error',
        { considerDefaultExhaustiveForUnions: true },
      ],
      'import-x/no-cycle': 'error',
      'no-restricted-syntax': ['error', noSpreadLiterals],
    },
  },
  {
    files: ['src/**/*.ts'],
    extends: [angular.configs.tsRecommended],
    processor: angular.processInlineTemplates,
    plugins: { club: { rules: { layers } } },
    rules: { 'club/layers': 'error' },
  },
  {
    files: ['src/**/*.ts'],
    // Phones have all code of the app, and `PageLoader` loads the pages.
    ignores: ['src/phone/**', 'src/app/page-registry.ts', '**/*.spec.ts'],
    rules: {
      'no-restricted-syntax': [
        'error',
        noSpreadLiterals,
        {
          selector:
            'ImportExpression:not(CallExpression[callee.name=loadCode] > ArrowFunctionExpression > *)',
          message: 'Use `loadCode(() => import(…))`. Otherwise, this fails after an update.',
        },
      ],
    },
  },
  {
    files: ['src/**/*.ts'],
    ignores: ['src/phone/browser-storage.ts', 'src/testing/**', '**/*.spec.ts'],
    rules: {
      'no-restricted-globals': [
        'error',
        {
          name: 'localStorage',
          message: 'Use `PhoneStorage`. Some browsers block `localStorage`.',
        },
      ],
      'no-restricted-properties': [
        'error',
        { object: 'URL', property: 'canParse', message: 'iPhones with iOS 16 do not have it.' },
      ],
    },
  },
  {
    files: ['src/**/*.html'],
    extends: [angular.configs.templateRecommended, angular.configs.templateAccessibility],
    rules: {
      // Some lists handle the arrow keys for the buttons inside them. They don't need the focus.
      '@angular-eslint/template/interactive-supports-focus': 'off',
    },
  },
  {
    files: ['src/**/*.html'],
    ignores: ['src/widgets/map/**'], // its text comes from the settings
    rules: {
      'no-restricted-syntax': [
        'error',
        {
          selector: 'BoundAttribute[name=innerHTML]',
          message: 'Use `[clubMarkup]`. Otherwise, the text can cover the app with a false form.',
        },
      ],
    },
  },
);
