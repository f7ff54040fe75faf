export const twins: Record<string, string> = {
  'Roastery store': 'متجر المحمصة',
};
