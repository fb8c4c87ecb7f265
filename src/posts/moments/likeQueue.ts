import { observable } from "@/core/async/observable";

export interface Like {
  liked: boolean;
  count: number;
}

const after = ({ count }: Like, liked: boolean): Like => ({
  liked,
  count: Math.max(0, count + (liked ? 1 : -1)),
});

/**
 * Shows a tap at once, and saves the taps on one post in their order. When the last of them has been
 * answered, the post shows what was saved. `save` tells whether it changed anything.
 */
export function createLikeQueue(onFailure: (error: unknown) => void) {
  /** By post id, for the posts that were tapped. */
  const shown = observable<Record<string, Like>>({});
  const lastSaves = new Map<string, Promise<Like>>();
  const show = (postId: string, like: Like) => shown.set({ ...shown.get(), [postId]: like });

  async function toggle(postId: string, current: Like, save: (liked: boolean) => Promise<boolean>) {
    const liked = !current.liked;
    show(postId, after(current, liked));

    const saving = Promise.resolve(lastSaves.get(postId) ?? current).then(async (saved) => {
      try {
        return (await save(liked)) ? after(saved, liked) : { ...saved, liked };
      } catch (error) {
        onFailure(error);
        return saved;
      }
    });
    lastSaves.set(postId, saving);
    const saved = await saving;
    if (lastSaves.get(postId) === saving) show(postId, saved);
  }

  return { shown, toggle };
}
