/**
 * Admin routes for events; the edit path extends the list path.
 */
export const LIST_PATH = "/admin/arena";

export const editPath = (eventId: string) => `${LIST_PATH}/${eventId}/edit`;
