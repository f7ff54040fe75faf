/** A filled form as the service takes it: three JSON texts whose members are named by the fields' numbers. */
export interface FormSubmission {
  values: string;
  labels: string;
  types: string;
}

/** What a form sends beside its fields. */
export type SubmissionRow = readonly [type: string, label: string, value: string | number | undefined];

/** The lists hold the fields by their numbers; the rows follow them. A field that has no label is left out. */
export function formSubmission(
  fields: {
    types: readonly string[];
    labels: readonly (string | undefined)[];
    values: readonly (string | undefined)[];
  },
  rows: readonly SubmissionRow[] = [],
): FormSubmission {
  const filled = fields.types.map((type, n) => [type, fields.labels[n], fields.values[n]] as const);
  const all = [...filled, ...rows]
    .map((row, n) => [n, ...row] as const)
    .filter(([, , label]) => label != null);
  const record = (entries: [number, unknown][]) => JSON.stringify(Object.fromEntries(entries));
  return {
    values: record(all.map(([n, , , value]) => [n, value])),
    labels: record(all.map(([n, , label]) => [n, String(label).replace('&', 'and')])),
    types: record(all.map(([n, type]) => [n, type])),
  };
}
