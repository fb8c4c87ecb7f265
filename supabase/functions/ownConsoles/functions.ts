import { feedbackTriage } from "./feedbackTriage.ts";
import { addMember, removeMember, updatePermissions } from "./members.ts";
import { deactivateOrganization, foundOrganization, transferOrganization } from "./organizations.ts";

export const ownConsoleFunctions = [
  foundOrganization,
  transferOrganization,
  deactivateOrganization,
  addMember,
  updatePermissions,
  removeMember,
  feedbackTriage,
];
