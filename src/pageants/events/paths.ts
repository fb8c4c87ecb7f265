/**
 * Builds the in-app addresses of the contest pages. The slug is encoded, so "a b" with number 7
 * gives "/pageant/a%20b/contestant/7".
 */
export const CENTRE_PATH = "/arena";

export const DASHBOARD_PATH = "/pageant/contestant/dashboard";

export const eventPath = (slug: string) => `/pageant/${encodeURIComponent(slug)}`;

export const contestantPath = (slug: string, number: number) => `${eventPath(slug)}/contestant/${number}`;
