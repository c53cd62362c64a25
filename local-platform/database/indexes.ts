import indexes from '../../settings/database-indexes.json' with { type: 'json' };

interface Rules {
  readonly '.indexOn'?: readonly string[];
  readonly [child: string]: Rules | readonly string[] | undefined;
}

/**
 * Whether `settings/database-indexes.json` has an index on a field of a node's children. Clubs copy
 * that file to their database. Without the index, a phone downloads all children to search them.
 */
export function hasIndex(path: string, field: string): boolean {
  const names = path.split('/').filter(Boolean);
  const rules = names.reduce<Rules | undefined>(childRules, indexes.rules);
  return rules?.['.indexOn']?.includes(field) ?? false;
}

/** A name that starts with "$" matches any key. */
function childRules(rules: Rules | undefined, key: string): Rules | undefined {
  const name = Object.keys(rules ?? {}).find((name) => name === key || name.startsWith('$'));
  return name ? (rules?.[name] as Rules) : undefined;
}
