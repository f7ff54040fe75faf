/** Red, green and blue of any colour that the web view understands. */
export function channels(colour: string): number[] {
  const context = document.createElement('canvas').getContext('2d');
  if (!context) return [255, 255, 255];
  context.fillStyle = colour;
  context.fillRect(0, 0, 1, 1);
  return Array.from(context.getImageData(0, 0, 1, 1).data.slice(0, 3));
}

export const isLight = (colour: string): boolean => lightness(colour) > 150;

/** Whether an icon of that colour stands out from its ground. */
export const standsOut = (colour: string, ground: string): boolean =>
  Math.abs(lightness(colour) - lightness(ground)) > 60;

/** From 0 to 255. The eye takes most of a colour's lightness from its green. */
function lightness(colour: string): number {
  const [red = 0, green = 0, blue = 0] = channels(colour);
  return red * 0.299 + green * 0.587 + blue * 0.114;
}
