import { seedAdmin } from "./admin.ts";
import { seedAnnouncements } from "./announcements.ts";
import { seedArena } from "./arena.ts";
import { seedAvatarTemplates } from "./avatarTemplates.ts";
import { seedChatCards } from "./chatCards.ts";
import { seedCircles } from "./circles.ts";
import type { SeedContext } from "./context.ts";
import { seedCore } from "./core.ts";
import { seedLetterloom } from "./letterloom.ts";
import { seedLive } from "./live.ts";
import { seedMall } from "./mall.ts";
import { seedMeetings } from "./meetings.ts";
import { seedMessaging } from "./messaging.ts";
import { seedNumbers } from "./numbers.ts";
import { seedOwnConsoles } from "./ownConsoles.ts";
import { seedPageants } from "./pageants.ts";
import { seedPlatformConsole } from "./platformConsole.ts";
import { seedPosts } from "./posts.ts";
import { seedProfile } from "./profile.ts";
import { seedPublishing } from "./publishing.ts";
import { seedSlides } from "./slides.ts";
import { seedVideo } from "./video.ts";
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
