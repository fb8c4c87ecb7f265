import { sql } from "../../local-backend/testing/backend.ts";
import { buyQuon } from "../../local-backend/testing/features/checkout.ts";
import { bindReferrer, nominate, setVipLevel } from "../../local-backend/testing/features/circles.ts";
import { createUser, passIdentityCheck } from "../../local-backend/testing/users.ts";
import type { ArrangeRoutes } from "../fixtures/routeStops.ts";

export const arrange: ArrangeRoutes = async (user) => {
  const [mentor, member, second] = await Promise.all([createUser(), createUser(), createUser()]);
  await Promise.all([
    bindReferrer(member, user),
    bindReferrer(second, member),
    nominate(user, member, "approved"),
  ]);
  await Promise.all([passIdentityCheck(member), buyQuon(member), setVipLevel(user, "pseudo_v")]);
  await sql`
    insert into vip_authorizations (authorizer_user_id, authorized_user_id, authorized_pseudo_level)
    values (${mentor.id}, ${user.id}, 'pseudo_v'), (${user.id}, ${member.id}, 'pseudo_cv')`;
  return ["/home/profile/points?circle=c"];
};
