/**
 * Asks the device once for its position. It fails when there is none, when the user refuses it, or when the
 * device stays silent for so long (ms).
 */
export function devicePosition(within = 15_000): Promise<GeolocationCoordinates> {
  return new Promise((resolve, reject) => {
    // The request has a time limit of its own, but that starts only once the user has allowed it.
    const limit = setTimeout(() => reject(new Error('The device told no position')), within);
    navigator.geolocation.getCurrentPosition(({ coords }) => {
      clearTimeout(limit);
      resolve(coords);
    }, reject);
  });
}
