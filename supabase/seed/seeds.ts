import { seedLive } from "./activities/live.ts";
import { seedMeetings } from "./activities/meetings.ts";
import { seedAdmin } from "./admin/admin.ts";
import { seedAnnouncements } from "./admin/announcements.ts";
import { seedOwnConsoles } from "./admin/ownConsoles.ts";
import { seedPlatformConsole } from "./admin/platformConsole.ts";
import { seedAssistant } from "./assistant.ts";
import { seedAvatarTemplates } from "./avatarTemplates.ts";
import { seedArena } from "./contests/arena.ts";
import { seedPageants } from "./contests/pageants.ts";
import type { SeedContext } from "./context.ts";
import { seedCore } from "./core.ts";
import { seedLetterloom } from "./letterloom.ts";
import { seedMall } from "./mall/mall.ts";
import { seedChatCards } from "./messaging/chatCards.ts";
import { seedMessaging } from "./messaging/messaging.ts";
import { seedNumbers } from "./numbers.ts";
import { seedPosts } from "./posts/posts.ts";
import { seedPublishing } from "./posts/publishing.ts";
import { seedCircles } from "./profile/circles.ts";
import { seedProfile } from "./profile/profile.ts";
import { seedSlides } from "./studio/slides.ts";
import { seedVideo } from "./studio/video.ts";
import { seedWallet } from "./wallet.ts";

/**
 * Development data, one line for each feature, in the order in which it is made. Rows that production needs
 * too belong in a migration.
 */
export const seeds: Record<string, (context: SeedContext) => Promise<void>> = {
  core: seedCore,
  admin: seedAdmin,
  announcements: seedAnnouncements,
  avatarTemplates: seedAvatarTemplates,
  messaging: seedMessaging,
  wallet: seedWallet,
  assistant: seedAssistant,
  mall: seedMall,
  posts: seedPosts,
  arena: seedArena,
  publishing: seedPublishing,
  slides: seedSlides,
  platformConsole: seedPlatformConsole,
  video: seedVideo,
  chatCards: seedChatCards,
  circles: seedCircles,
  numbers: seedNumbers,
  letterloom: seedLetterloom,
  ownConsoles: seedOwnConsoles,
  meetings: seedMeetings,
  live: seedLive,
  profile: seedProfile,
  pageants: seedPageants,
};
