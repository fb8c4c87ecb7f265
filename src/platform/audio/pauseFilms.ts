/**
 * For what goes on behind the screen: a film would be heard in a conversation, and My AI would take it for its user's words.
 * A muted one, as in the feed, would stand still afterwards, without a button to go on.
 */
export function pauseFilms() {
  for (const player of document.querySelectorAll<HTMLMediaElement>("video, audio"))
    if (!player.srcObject && !player.muted) player.pause();
}
