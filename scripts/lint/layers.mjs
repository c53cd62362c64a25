import { dirname, relative, resolve, sep } from 'node:path';

/** A layer may import from itself and from those after it. */
const layers = ['pages', 'widgets', 'club', 'services', 'phone'];

/** What is true of every feature of the club. These topics of `club` know no feature. */
const sharedTopics = 'coach mail member money notification parent-club payment place venue'.split(
  ' ',
);

/** Features keep to themselves and to the shared topics; these few stand on another one. */
const standsOn = { enrolment: ['session'], 'sign-up': ['help'], subscription: ['session'] };

/** The one folder that may import a package: everyone else asks that folder's classes. */
const doors = [
  { packages: /^firebase\//, folder: 'services/cloud' },
  { packages: /^@urql\//, folder: 'services/web' },
  { packages: /^@capacitor\//, folder: 'phone' },
];

const messages = {
  direction: `This may not be imported here: imports run ${layers.join(' → ')}.`,
  page: 'A page may not import another page. Open it through the navigation, or move what both need to widgets or club.',
  topic:
    'The shared topics of club know no feature, and features know each other only where scripts/lint/layers.mjs says so. What two of them need moves into a shared topic.',
  pageFile: 'A page has a folder of its own name, so that a newcomer finds it by that name.',
  app: 'Only the types of app/page-registry.ts may be imported here (`import type`).',
  testing: 'Only tests may import from src/testing.',
  platform: 'The app may not import the local platform: it reaches it as it reaches a real one.',
  door: 'Only {{folder}} may import this package. Use the classes there.',
  ionic:
    'Import from the entry of the piece, such as @ionic/angular/ion-button: the root brings all of Ionic into the first bundle.',
};

/** @typedef {{ messageId: keyof typeof messages, data?: Record<string, string> }} Fault */

/**
 * Holds the import directions that ARCHITECTURE.md describes.
 *
 * @type {import('eslint').Rule.RuleModule}
 */
export default {
  meta: { type: 'problem', schema: [], messages },
  create(context) {
    /** @param {any} node An import or export, of types only where its kind says so. */
    const check = ({ source, importKind, exportKind }) => {
      if (typeof source?.value !== 'string') return;
      const isType = importKind === 'type' || exportKind === 'type';
      const error = faultOf(source.value, isType, context.filename, resolve(context.cwd, 'src'));
      if (error) context.report({ node: source, ...error });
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
 * @param {string} name What is imported
 * @param {boolean} isType
 * @param {string} importer
 * @param {string} source The folder of the app's sources
 * @returns {Fault | undefined}
 */
function faultOf(name, isType, importer, source) {
  const file = relative(source, importer).split(sep).join('/');
  const isTest = file.endsWith('.spec.ts') || isIn('testing', file);

  if (name === '@ionic/angular') return { messageId: 'ionic' };
  const door = doors.find(({ packages }) => packages.test(name));
  if (door && !isTest && !isIn(door.folder, file)) {
    return { messageId: 'door', data: { folder: `src/${door.folder}` } };
  }
  if (!name.startsWith('.')) return undefined;

  const target = relative(source, resolve(dirname(importer), name))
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
    !mayKnow(topic(file), topic(target))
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
 * @returns {string} The folder of `club` that it lies in
 */
function topic(file) {
  return file.split('/')[1] ?? '';
}

/**
 * @param {string} one
 * @param {string} other
 */
function mayKnow(one, other) {
  /** @type {Readonly<Record<string, readonly string[]>>} */
  const others = standsOn;
  return one === other || sharedTopics.includes(other) || others[one]?.includes(other) === true;
}

/**
 * A page is a folder in its feature's folder: `pages/account/login`.
 *
 * @param {string} file
 */
function pageFolder(file) {
  return file.split('/').slice(0, 3).join('/');
}
