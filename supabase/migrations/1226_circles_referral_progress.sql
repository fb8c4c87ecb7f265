-- How the circles fill, and how a member goes from "pending" through "kyc_done" to "activated".

-- A member's steps take turns: an identity check and a purchase at one moment would each miss the other.
create function private.lock_member(p_member_id uuid) returns void
language sql set search_path = '' as $$
  select pg_advisory_xact_lock(hashtextextended('member:' || p_member_id, 0));
  -- Waits for an inviter who is just being bound, and brings this member into a second circle.
  select from public.referral_relationships where referred_id = p_member_id and circle_level = 1 for no key update;
$$;

create function private.earned_referral_status(p_member_id uuid) returns text
language sql stable set search_path = '' as $$
  select case
    when kyc_status <> 'verified' then 'pending'
    when exists (select from public.payment_orders where user_id = p_member_id and status = 'succeeded')
      or exists (select from public.mall_orders where buyer_user_id = p_member_id and payment_status = 'paid')
      then 'activated'
    else 'kyc_done'
  end
  from public.users where user_id = p_member_id;
$$;

-- Only ever forward, so that a member's points are paid once.
create function private.advance_referrals(p_member_id uuid, p_status text) returns void
language plpgsql set search_path = '' as $$
declare
  v_referral public.referral_relationships;
begin
  for v_referral in
    select * from public.referral_relationships
    where referred_id = p_member_id
      and (status, p_status) in (('pending', 'kyc_done'), ('pending', 'activated'), ('kyc_done', 'activated'))
    -- The owners' accounts are always locked from the member upwards.
    order by circle_level for no key update
  loop
    update public.referral_relationships set status = p_status, is_valid = p_status = 'activated'
    where id = v_referral.id;

    if p_status = 'activated' then
      perform private.credit_points(
        v_referral.referrer_id,
        case v_referral.circle_level when 1 then 'referral_b' else 'referral_c' end,
        v_referral.reward_points);
    end if;
  end loop;
end;
$$;

-- The trigger's argument names the column that holds the member.
create function private.note_member_progress() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_member_id uuid := to_jsonb(new) ->> tg_argv[0];
begin
  perform private.lock_member(v_member_id);
  perform private.advance_referrals(v_member_id, private.earned_referral_status(v_member_id));
  return null;
end;
$$;

create trigger note_member_progress after update of kyc_status on public.users
  for each row when (new.kyc_status = 'verified') execute function private.note_member_progress('user_id');

create trigger note_member_progress after insert or update of status on public.payment_orders
  for each row when (new.status = 'succeeded') execute function private.note_member_progress('user_id');

create trigger note_member_progress after insert or update of payment_status on public.mall_orders
  for each row when (new.payment_status = 'paid') execute function private.note_member_progress('buyer_user_id');

-- A referrer may be bound late, to a member who has earned a status and has a first circle already.
create function private.join_circles() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_rewards numeric[] := array[
    private.setting_number('referral.tier1.points', 0), private.setting_number('referral.tier2.points', 0)];
begin
  perform private.lock_member(new.user_id);

  with invited as (
    select referred_id from public.referral_relationships
    where referrer_id = new.user_id and circle_level = 1 and status not in ('expired', 'revoked')
    for no key update
  ), joining (owner_id, member_id, level) as (
    select owner_id, new.user_id, level::integer
    from unnest(private.referrers_of(new.user_id)) with ordinality as owners (owner_id, level)
    union all
    select new.referrer_id, referred_id, 2 from invited
  )
  insert into public.referral_relationships (referrer_id, referred_id, circle_level, reward_points)
  select owner_id, member_id, level, v_rewards[level] from joining where owner_id is not null
  on conflict (referred_id, circle_level) do nothing;

  update public.user_profiles set referral_count = referral_count + 1 where user_id = new.referrer_id;

  perform private.advance_referrals(new.user_id, private.earned_referral_status(new.user_id));
  perform private.advance_referrals(referred_id, status)
  from public.referral_relationships where referrer_id = new.user_id and circle_level = 1;
  return null;
end;
$$;

create trigger join_circles after insert on private.user_referrers
  for each row execute function private.join_circles();
