/** The genders that a member chooses from, as the club's records name them. */
export const genders = [
  { value: 'male', label: 'Male' },
  { value: 'female', label: 'Female' },
] as const;
