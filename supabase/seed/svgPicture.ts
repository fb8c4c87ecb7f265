/** A demo picture as a data address, which costs no upload and holds on any host. */
export function svgPicture(viewBox: string, drawing: string) {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${viewBox}">${drawing}</svg>`;
  return `data:image/svg+xml;base64,${btoa(svg)}`;
}
