import { announcementPublish, announcementRevoke } from "./announcements.ts";
import { adminAuthVerify } from "./authVerify.ts";
import { adminConfigUpdate } from "./configUpdate.ts";
import { adminListDelegates } from "./delegates.ts";
import { feedbackTriage } from "./feedbackTriage.ts";
import { addMember, removeMember, updatePermissions } from "./members.ts";
import { deactivateOrganization, foundOrganization, transferOrganization } from "./organizations.ts";
import { ledgerBackfillScan, ledgerReconcile } from "./reconciliation.ts";
import {
  countryHeadAppoint,
  countryHeadList,
  countryHeadRevoke,
  vipManualGrant,
  vipNominationApprove,
} from "./vip.ts";

export const adminFunctions = [
  adminAuthVerify,
  adminConfigUpdate,
  adminListDelegates,
  ledgerReconcile,
  ledgerBackfillScan,
  vipManualGrant,
  vipNominationApprove,
  countryHeadList,
  countryHeadAppoint,
  countryHeadRevoke,
  announcementPublish,
  announcementRevoke,
  foundOrganization,
  transferOrganization,
  deactivateOrganization,
  addMember,
  updatePermissions,
  removeMember,
  feedbackTriage,
];
