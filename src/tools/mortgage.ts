interface Loan {
  principal: number;
  /** In percent a year. */
  rate: number;
  years: number;
  /** Taxes and insurance of a year. */
  yearlyCosts: number;
}

/** An amount as people type it, also "250,000"; nothing for a text that can't be read. */
export function typedAmount(typed: string): number | undefined {
  const isAmount = /^(?:\d+|\d{1,3}(?:[, ]\d{3})+)?(?:\.\d*)?$/.test(typed.trim()) && /\d/.test(typed);
  return isAmount ? Number(typed.replace(/[,\s]/g, '')) : undefined;
}

/** Of a loan at a fixed rate, to the cent. */
export function monthlyPayment({ principal, rate, years, yearlyCosts }: Loan): number {
  const interest = (rate * 0.01) / 12;
  return round_number((principal * interest) / (1 - (1 + interest) ** (-years * 12)) + yearlyCosts / 12, 2);
}

export const round_number = (value: number, places: number): number =>
  Math.round(value * 10 ** places) / 10 ** places;

/** From 1 % to 10 % in eighths; 2.375 % has never been offered. */
export const RATES = Array.from({ length: 73 }, (_, step) => 1 + step / 8).filter((rate) => rate !== 2.375);

export const TERMS = [40, 30, 25, 20, 15, 10];
