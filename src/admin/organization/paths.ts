/**
 * Gives the profile's path and builds an organisation's from its id.
 */
export const PROFILE_PATH = "/home/profile";

export const organizationPath = (orgId: string) => `/home/admin/org/${orgId}`;
