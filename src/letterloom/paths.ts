export const LETTERLOOM_HOME = "/home/apps/letterloom";
