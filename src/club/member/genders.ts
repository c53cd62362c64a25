/** Options for a select field. `value` is what the club's records store. */
export const genders = [
  { value: 'male', label: 'Male' },
  { value: 'female', label: 'Female' },
] as const;
