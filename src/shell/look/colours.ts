const brush = document.createElement('canvas').getContext('2d');

/** Red, green and blue of any colour that the web view understands. */
export function channels(colour: string): number[] {
  if (!brush) return [255, 255, 255];
  // A brush keeps its colour when it is given something else, and tells it as "#rrggbb" or "rgba(…)".
  brush.fillStyle = '#000';
  brush.fillStyle = colour;
  const text = String(brush.fillStyle);
  const parts = text.startsWith('#') ? text.match(/[\da-f]{2}/g) : text.match(/\d+/g);
  return (parts ?? []).slice(0, 3).map((part) => Number.parseInt(part, text.startsWith('#') ? 16 : 10));
}

export const isLight = (colour: string): boolean => lightness(colour) > 150;

/** The colour of text that can be read on that ground. */
export const inkOn = (ground: string): string => (isLight(ground) ? '#1c1a22' : '#fff');

/** Whether an icon of that colour stands out from its ground. */
export const standsOut = (colour: string, ground: string): boolean =>
  Math.abs(lightness(colour) - lightness(ground)) > 60;

/** From 0 to 255. The eye takes most of a colour's lightness from its green. */
function lightness(colour: string): number {
  const [red = 0, green = 0, blue = 0] = channels(colour);
  return red * 0.299 + green * 0.587 + blue * 0.114;
}
