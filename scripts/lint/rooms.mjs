/*
 * An ESLint rule that reports imports which break the order of the folders in src. For each linted
 * file, create works out its path below src and whether it is a test. Imports and re-exports then
 * go through check to faultOf, which returns the first broken rule or undefined. Paths are
 * compared as text, and the imported files aren't opened.
 */
import { dirname, relative, resolve, sep } from 'node:path';

/** A room may import from itself and from those after it. */
const rooms = ['pages', 'widgets', 'club', 'services', 'phone'];

/** The one folder that may import a package: everyone else asks that folder's classes. */
const doors = [
  { packages: /^firebase\//, folder: 'services/cloud' },
  { packages: /^@urql\//, folder: 'services/web' },
  { packages: /^@capacitor\//, folder: 'phone' },
];

/** Holds the import directions that ARCHITECTURE.md describes. */
export default {
  meta: {
    type: 'problem',
    schema: [],
    messages: {
      direction: `"{{to}}" may not be imported here: imports run ${rooms.join(' → ')}.`,
      page: 'A page may not import another page. Open it through the navigation, or move what both need to widgets or club.',
      app: 'Only types of app/page-registry.ts may be imported here (`import type`).',
      testing: 'Only tests may import from src/testing.',
      platform:
        'The app may not import the local platform: it reaches it as it reaches a real one.',
      door: 'Only src/{{folder}} imports {{name}}. Use its classes.',
      ionic:
        'Import from the entry of the piece, such as @ionic/angular/ion-button: the root brings every piece into the first bundle.',
    },
  },
  create(context) {
    const source = resolve(context.cwd, 'src');
    const file = fromSource(context.filename);
    const isTest = file.endsWith('.spec.ts') || file.startsWith('testing/');

    // Gives paths with forward slashes on all systems. A path outside src starts with ../, so its
    // room is "..".
    function fromSource(path) {
      return relative(source, path).split(sep).join('/');
    }

    function faultOf(name, isType) {
      if (name === '@ionic/angular') return { messageId: 'ionic' };
      const door = doors.find(({ packages }) => packages.test(name));
      if (door && !isTest && !isIn(file, door.folder)) {
        return { messageId: 'door', data: { folder: door.folder, name } };
      }
      // Names without a leading dot count as packages, which have no place in the order of rooms.
      if (!name.startsWith('.')) return undefined;

      const target = fromSource(resolve(dirname(context.filename), name));
      const [room, targetRoom] = [roomOf(file), roomOf(target)];
      if (target.startsWith('../local-platform/')) {
        return file.startsWith('testing/') || (isTest && isType)
          ? undefined
          : { messageId: 'platform' };
      }
      if (targetRoom === 'testing') return isTest ? undefined : { messageId: 'testing' };
      // Files outside the rooms, such as those in app, may import from any room.
      if (!rooms.includes(room)) return undefined;
      if (targetRoom === 'app') {
        return isType && target === 'app/page-registry.ts' ? undefined : { messageId: 'app' };
      }
      // From services (3), club (2) is refused but phone (4) is allowed. Without the first test,
      // an unknown folder would have index -1 and count as an earlier room.
      if (rooms.includes(targetRoom) && rooms.indexOf(targetRoom) < rooms.indexOf(room)) {
        return { messageId: 'direction', data: { to: target } };
      }
      return room === 'pages' && targetRoom === 'pages' && !isOwnPage(file, target)
        ? { messageId: 'page' }
        : undefined;
    }

    // Exports without a source and dynamic imports with a computed path have no string here, so
    // they are skipped.
    function check(node, isType = false) {
      const fault = typeof node?.value === 'string' && faultOf(node.value, isType);
      if (fault) context.report({ node, ...fault });
    }

    return {
      // The kind belongs to the whole declaration: a type marked inside the braces still counts as
      // an ordinary import.
      ImportDeclaration: (node) => check(node.source, node.importKind === 'type'),
      ExportNamedDeclaration: (node) => check(node.source, node.exportKind === 'type'),
      ExportAllDeclaration: (node) => check(node.source, node.exportKind === 'type'),
      ImportExpression: (node) => check(node.source),
    };
  },
};

function roomOf(path) {
  return path.split('/')[0];
}

function isIn(path, folder) {
  return path.startsWith(`${folder}/`);
}

/** A page is a folder in its feature's folder: `pages/account/login/`. */
function isOwnPage(file, target) {
  // For pages/account/login/login.ts, the own page is pages/account/login/. The slash that isIn
  // adds keeps pages/account/login-help/ apart.
  const [, feature, page] = file.split('/');
  return isIn(target, `pages/${feature}/${page}`);
}
