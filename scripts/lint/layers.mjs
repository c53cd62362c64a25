import { dirname, relative, resolve, sep } from 'node:path';

/** A layer may import from itself and from the layers after it. */
const layers = ['pages', 'widgets', 'club', 'services', 'phone'];

/** Folders in `club` that all features may import. They may not import features themselves. */
const sharedTopics = 'coach mail member money notification parent-club payment place venue'.split(
  ' ',
);

/** The few features that may import another feature. */
const importableFeatures = {
  enrolment: ['session'],
  'sign-up': ['help'],
  subscription: ['session'],
};

/** Packages that only one folder may import. All other code uses the classes in that folder. */
const restrictedPackages = [
  { packages: /^firebase\//, folder: 'services/cloud' },
  { packages: /^@urql\//, folder: 'services/web' },
  { packages: /^@capacitor\//, folder: 'phone' },
];

const messages = {
  direction: `You can't import this here. Imports go one way: ${layers.join(' → ')}.`,
  page: "A page can't import another page. Open it with the navigation, or move shared code to widgets or club.",
  topic:
    "You can't import this feature here. Move shared code into a shared topic of club. Exceptions are listed in scripts/lint/layers.mjs.",
  pageFile: 'A page and its folder must have the same name.',
  app: 'You can only import types from app/page-registry.ts here. Use `import type`.',
  testing: 'Only tests can import from src/testing.',
  platform:
    "The app can't import the local platform. It uses it through requests, like a real one.",
  package: 'Only {{folder}} can import this package. Use the classes there.',
  ionic:
    'Import from an entry point such as @ionic/angular/ion-button. Otherwise, all of Ionic ends up in the first bundle.',
};

/** @typedef {{ messageId: keyof typeof messages, data?: Record<string, string> }} Problem */

/**
 * Checks the import directions that ARCHITECTURE.md describes.
 *
 * @type {import('eslint').Rule.RuleModule}
 */
export default {
  meta: { type: 'problem', schema: [], messages },
  create(context) {
    /** @param {any} node An import or export. */
    const check = ({ source, importKind, exportKind }) => {
      if (typeof source?.value !== 'string') return;
      const isType = importKind === 'type' || exportKind === 'type';
      const sourceFolder = resolve(context.cwd, 'src');
      const problem = findProblem(source.value, isType, context.filename, sourceFolder);
      if (problem) context.report({ node: source, ...problem });
    };
    return {
      ImportDeclaration: check,
      ImportExpression: check,
      ExportNamedDeclaration: check,
      ExportAllDeclaration: check,
    };
  },
};

/**
 * @param {string} name The imported path or package
 * @param {boolean} isType
 * @param {string} importer The importing file
 * @param {string} sourceFolder
 * @returns {Problem | undefined}
 */
function findProblem(name, isType, importer, sourceFolder) {
  const file = relative(sourceFolder, importer).split(sep).join('/');
  const isTest = file.endsWith('.spec.ts') || isIn('testing', file);

  if (name === '@ionic/angular') return { messageId: 'ionic' };
  const restriction = restrictedPackages.find(({ packages }) => packages.test(name));
  if (restriction && !isTest && !isIn(restriction.folder, file)) {
    return { messageId: 'package', data: { folder: `src/${restriction.folder}` } };
  }
  if (!name.startsWith('.')) return undefined;

  const target = relative(sourceFolder, resolve(dirname(importer), name))
    .split(sep)
    .join('/');
  if (isIn('../local-platform', target)) {
    return isIn('testing', file) || (isTest && isType) ? undefined : { messageId: 'platform' };
  }
  if (isIn('testing', target)) return isTest ? undefined : { messageId: 'testing' };

  if (file === 'app/page-registry.ts' && isIn('pages', target)) {
    const [folder, page] = target.split('/').slice(-2);
    return page === `${folder}.ts` ? undefined : { messageId: 'pageFile' };
  }
  const layer = layers.findIndex((folder) => isIn(folder, file));
  if (layer < 0) return undefined;
  if (isIn('app', target)) {
    return isType && target === 'app/page-registry.ts' ? undefined : { messageId: 'app' };
  }
  if (layers.slice(0, layer).some((earlier) => isIn(earlier, target))) {
    return { messageId: 'direction' };
  }
  if (
    !isTest &&
    isIn('club', file) &&
    isIn('club', target) &&
    !mayImport(topic(file), topic(target))
  ) {
    return { messageId: 'topic' };
  }
  const isOtherPage = isIn('pages', target) && !isIn(pageFolder(file), target);
  return isOtherPage ? { messageId: 'page' } : undefined;
}

/**
 * @param {string} folder
 * @param {string} path
 */
function isIn(folder, path) {
  return path.startsWith(`${folder}/`);
}

/**
 * @param {string} file
 * @returns {string} The file's folder in `club`
 */
function topic(file) {
  return file.split('/')[1] ?? '';
}

/**
 * @param {string} importer
 * @param {string} imported
 */
function mayImport(importer, imported) {
  /** @type {Readonly<Record<string, readonly string[]>>} */
  const exceptions = importableFeatures;
  return (
    importer === imported ||
    sharedTopics.includes(imported) ||
    exceptions[importer]?.includes(imported) === true
  );
}

/**
 * Each page has a folder in its feature's folder: `pages/account/login`.
 *
 * @param {string} file
 */
function pageFolder(file) {
  return file.split('/').slice(0, 3).join('/');
}
