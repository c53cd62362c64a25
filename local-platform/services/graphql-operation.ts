import { gql } from '@urql/core';
import type { ServiceContext } from './endpoint.ts';
import type { Fields } from './fields.ts';

/** Returns a field's value, and changes the records as the real server does. */
export type Resolver = (args: Fields, context: ServiceContext) => unknown;

/** By the names of their fields. */
export type Resolvers = Readonly<Record<string, Resolver>>;

interface RequestedField {
  readonly name: string;
  /** The field's name in the response: its alias, if it has one. */
  readonly label: string;
  readonly args: Fields;
  /** Keeps only the requested parts of the value. */
  readonly select: (value: unknown) => unknown;
}

/** The message is for the member to read. */
export class GraphQLError extends Error {}

/** Returns the fields that a query or mutation requests. Throws if the text is neither. */
export function readOperation(text: string, variables: Fields): readonly RequestedField[] {
  const { definitions } = gql(text) as { definitions: readonly Definition[] };
  const operation = definitions.find(({ kind }) => kind === 'OperationDefinition');
  if (!operation) throw new Error('it contains no operation');
  return operation.selectionSet.selections.map((field) => ({
    name: field.name.value,
    label: (field.alias ?? field.name).value,
    args: valuesOf(field.arguments ?? [], variables),
    select: (value) => selectFields(value, field.selectionSet),
  }));
}

/** Returns null for a missing value, because JSON leaves out undefined. */
function selectFields(value: unknown, selection: SelectionSet | undefined): unknown {
  if (!selection || typeof value !== 'object' || value === null) return value ?? null;
  if (Array.isArray(value)) return value.map((each) => selectFields(each, selection));
  return Object.fromEntries(
    selection.selections
      .filter(({ name }) => name.value !== '__typename')
      .map(({ name, alias, selectionSet }) => [
        (alias ?? name).value,
        selectFields((value as Fields)[name.value], selectionSet),
      ]),
  );
}

function valuesOf(args: readonly Argument[], variables: Fields): Fields {
  return Object.fromEntries(args.map(({ name, value }) => [name.value, valueOf(value, variables)]));
}

function valueOf(node: Value, variables: Fields): unknown {
  switch (node.kind) {
    case 'Variable':
      return variables[node.name.value];
    case 'ObjectValue':
      return valuesOf(node.fields, variables);
    case 'ListValue':
      return node.values.map((value) => valueOf(value, variables));
    case 'NullValue':
      return null;
    case 'IntValue':
    case 'FloatValue':
      return Number(node.value);
    default:
      return node.value;
  }
}

// Only the parts of a parsed document that are used here. The parser's own types are in a package
// that the app doesn't need otherwise.
interface Definition {
  readonly kind: string;
  readonly selectionSet: SelectionSet;
}
interface SelectionSet {
  readonly selections: readonly Selection[];
}
interface Selection {
  readonly name: Name;
  readonly alias?: Name;
  readonly arguments?: readonly Argument[];
  readonly selectionSet?: SelectionSet;
}
interface Name {
  readonly value: string;
}
interface Argument {
  readonly name: Name;
  readonly value: Value;
}
type Value =
  | { readonly kind: 'Variable'; readonly name: Name }
  | { readonly kind: 'ObjectValue'; readonly fields: readonly Argument[] }
  | { readonly kind: 'ListValue'; readonly values: readonly Value[] }
  | { readonly kind: 'NullValue' }
  | {
      readonly kind: 'IntValue' | 'FloatValue' | 'StringValue' | 'EnumValue';
      readonly value: string;
    }
  | { readonly kind: 'BooleanValue'; readonly value: boolean };
