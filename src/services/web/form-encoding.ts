/**
 * Encodes a form as the platform's services expect it:
 *
 * - a field of a nested record as `Name[Field]`
 * - a field of a record in a list as `Name[0][Field]`
 * - each plain value in a list as `Name[]`
 * - `undefined` and `null` as an empty value
 * - an empty list not at all
 */
export function formEncoded(record: object): string {
  return Object.entries(record)
    .flatMap(([name, value]) => formFields(name, value))
    .map(([name, value]) => `${formText(name)}=${formText(value)}`)
    .join('&');
}

function formFields(name: string, value: unknown): [name: string, value: string][] {
  if (Array.isArray(value)) {
    return value.flatMap((entry: unknown, index) =>
      formFields(isRecord(entry) ? `${name}[${index}]` : `${name}[]`, entry),
    );
  }
  if (isRecord(value)) {
    return Object.entries(value).flatMap(([field, inner]) =>
      formFields(`${name}[${field}]`, inner),
    );
  }
  return [[name, value === undefined || value === null ? '' : String(value)]];
}

function isRecord(value: unknown): value is object {
  return typeof value === 'object' && value !== null;
}

function formText(text: string): string {
  return encodeURIComponent(text).replaceAll('%20', '+');
}
