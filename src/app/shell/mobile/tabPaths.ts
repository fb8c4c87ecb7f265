/** Where the bottom bar leads. */
export const TAB_PATHS = {
  home: "/home",
  messages: "/home/messages",
  create: "/home/create",
  apps: "/home/apps",
  profile: "/home/profile",
};
