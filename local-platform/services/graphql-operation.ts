import { gql } from '@urql/core';
import type { ServiceContext } from './endpoint.ts';
import type { Fields } from './fields.ts';

/** Answers one field, with the effects that the real server has on the club's records. */
export type Resolver = (args: Fields, context: ServiceContext) => unknown;

/** The answers of one topic by their fields' names. */
export type Resolvers = Readonly<Record<string, Resolver>>;

/** One field that an operation asks the server for. */
interface AskedField {
  readonly name: string;
  /** The name under which the answer is expected. */
  readonly label: string;
  readonly args: Fields;
  /** The part of a whole answer that was asked for. */
  readonly select: (answer: unknown) => unknown;
}

/** Why the server doesn't do what it was asked for, for the member to read. */
export class GraphQLError extends Error {}

/** The fields that a query or a mutation asks for. Throws when the text is no such operation. */
export function readOperation(text: string, variables: Fields): readonly AskedField[] {
  const { definitions } = gql(text) as { definitions: readonly Definition[] };
  const operation = definitions.find(({ kind }) => kind === 'OperationDefinition');
  if (!operation) throw new Error('it contains no operation');
  return operation.selectionSet.selections.map((field) => ({
    name: field.name.value,
    label: (field.alias ?? field.name).value,
    args: valuesOf(field.arguments ?? [], variables),
    select: (answer) => selected(answer, field.selectionSet),
  }));
}

/** Null stands for a field without a value. */
function selected(answer: unknown, asked: SelectionSet | undefined): unknown {
  if (!asked || typeof answer !== 'object' || answer === null) return answer ?? null;
  if (Array.isArray(answer)) return answer.map((each) => selected(each, asked));
  return Object.fromEntries(
    asked.selections
      .filter(({ name }) => name.value !== '__typename')
      .map(({ name, alias, selectionSet }) => [
        (alias ?? name).value,
        selected((answer as Fields)[name.value], selectionSet),
      ]),
  );
}

function valuesOf(written: readonly Argument[], variables: Fields): Fields {
  return Object.fromEntries(
    written.map(({ name, value }) => [name.value, valueOf(value, variables)]),
  );
}

function valueOf(written: Value, variables: Fields): unknown {
  switch (written.kind) {
    case 'Variable':
      return variables[written.name.value];
    case 'ObjectValue':
      return valuesOf(written.fields, variables);
    case 'ListValue':
      return written.values.map((value) => valueOf(value, variables));
    case 'NullValue':
      return null;
    case 'IntValue':
    case 'FloatValue':
      return Number(written.value);
    default:
      return written.value;
  }
}

// The parts of a parsed document that are read here; the parser's own types come with a package
// that the app has no other use for.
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
