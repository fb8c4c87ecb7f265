const VIDEO_ENDING = /\.(mp4|webm|mov|m4v|m3u8|mkv|avi|wmv|flv|ts|3gp|ogg|ogv)([?#]|$)/i;

export const isVideoAddress = (address: string) => VIDEO_ENDING.test(address);

export function detectVideoKind(address: string): "hls" | "direct" {
  return /^[^?#]*\.m3u8([?#]|$)/i.test(address) ? "hls" : "direct";
}
