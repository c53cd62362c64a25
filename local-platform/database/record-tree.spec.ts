import { describe, expect, it, vi } from 'vitest';
import { BadKey, BadWrite, type Json, newKey, RecordTree, type TreeQuery } from './record-tree.ts';

describe('a write', () => {
  it.each<{ does: string; change: (tree: RecordTree) => void; left: Json }>([
    {
      does: 'replaces a record',
      change: (tree) => tree.write('a', { z: 1 }),
      left: { a: { z: 1 }, b: 1 },
    },
    {
      does: 'merges fields: replaces the named ones and keeps the others',
      change: (tree) => tree.merge('a', { x: { new: 1 } }),
      left: { a: { x: { new: 1 }, y: 2 }, b: 1 },
    },
    {
      does: 'merges fields that are named by paths',
      change: (tree) => tree.merge('', { 'a/x/one': null, 'c/d': 4 }),
      left: { a: { x: { two: 2 }, y: 2 }, b: 1, c: { d: 4 } },
    },
    {
      does: 'removes a node with its last value',
      change: (tree) => tree.merge('a', { 'x/one': null, 'x/two': null, y: null }),
      left: { b: 1 },
    },
    {
      does: 'replaces a plain value if something is written below it',
      change: (tree) => tree.write('/b//c/', true),
      left: { a: { x: { one: 1, two: 2 }, y: 2 }, b: { c: true } },
    },
    {
      does: 'ignores a removal below a plain value',
      change: (tree) => tree.write('b/c', null),
      left: { a: { x: { one: 1, two: 2 }, y: 2 }, b: 1 },
    },
    {
      does: 'turns a list into a record without the gaps',
      change: (tree) => tree.write('', ['a', null, {}, 'd']),
      left: { 0: 'a', 3: 'd' },
    },
  ])('$does', ({ change, left }) => {
    const tree = new RecordTree({ a: { x: { one: 1, two: 2 }, y: 2 }, b: 1 });
    const before = tree.read('');
    change(tree);
    expect(tree.read('')).toEqual(left);
    expect(before).toEqual({ a: { x: { one: 1, two: 2 }, y: 2 }, b: 1 });
  });

  it.each(['a.b', 'a#', '$key', 'a[0]', 'a/b', 'a\n', ''])('rejects the key %j', (key) => {
    const tree = new RecordTree({ kept: 1 });
    expect(() => tree.write('', { good: 1, deeper: { [key]: 1 } })).toThrow(BadKey);
    expect(tree.read('')).toEqual({ kept: 1 });
  });

  it("can't merge into a field that it also replaces", () => {
    const tree = new RecordTree({ kept: 1 });
    expect(() => tree.merge('a', { 'b/c/d': 1, 'b-c': 1, b: {} })).toThrow(BadWrite);
    expect(tree.read('')).toEqual({ kept: 1 });
  });
});

it('reads children in key order: whole numbers by value, then text', () => {
  const tree = new RecordTree({ b: 1, 10: 1, a: 1, 9: 1, B: 1 });
  tree.write('-N', 1);
  expect(Object.keys(tree.read('')!)).toEqual(['9', '10', '-N', 'B', 'a', 'b']);
});

it('creates keys that sort by the time they were made', () => {
  const keys = Array.from({ length: 1000 }, newKey);
  expect(keys.toSorted()).toEqual(keys);
  expect(new Set(keys).size).toBe(1000);
  expect(keys.every((key) => /^[-\w]{20}$/.test(key))).toBe(true);
});

describe('a watched list', () => {
  const club = {
    a: { Paid: true, At: { City: 'Reading' } },
    b: { Paid: 'true' },
    c: { Paid: 1 },
    d: 'a plain value',
  };

  it.each<{ query: TreeQuery | null; listed: string[] }>([
    { query: null, listed: ['a', 'b', 'c', 'd'] },
    { query: { orderBy: '$key' }, listed: ['a', 'b', 'c', 'd'] },
    { query: { orderBy: '$key', equalTo: 'b' }, listed: ['b'] },
    { query: { orderBy: '$key', after: 'b' }, listed: ['c', 'd'] },
    { query: { orderBy: '$key', after: 'a', before: 'c' }, listed: ['b'] },
    { query: { orderBy: 'Paid', equalTo: true }, listed: ['a'] },
    { query: { orderBy: 'Paid', equalTo: '1' }, listed: [] },
    { query: { orderBy: 'Paid', equalTo: null }, listed: ['d'] },
    { query: { orderBy: 'At/City', equalTo: 'Reading' }, listed: ['a'] },
    { query: { orderBy: 'constructor', equalTo: null }, listed: ['a', 'b', 'c', 'd'] },
  ])('with the query $query contains $listed', ({ query, listed }) => {
    const listener = vi.fn<(list: Json) => void>();
    new RecordTree({ club }).watch('club', query, listener);
    expect(Object.keys(listener.mock.calls[0]![0] ?? {})).toEqual(listed);
  });

  it('calls the listener at once and after each change to the list, until it is stopped', () => {
    const tree = new RecordTree();
    const received: Json[] = [];
    const stop = tree.watch('club', { orderBy: 'Paid', equalTo: true }, (list) =>
      received.push(list),
    );
    tree.write('elsewhere', 1);
    tree.write('club', club);
    tree.write('club/b/Name', 'not in the list');
    tree.write('club/a/Paid', true);
    tree.merge('club', { 'a/Paid': false, 'c/Paid': true });
    tree.write('club', null);
    stop();
    tree.write('club', club);
    expect(received).toEqual([null, { a: club.a }, { c: { Paid: true } }, null]);
  });
});
