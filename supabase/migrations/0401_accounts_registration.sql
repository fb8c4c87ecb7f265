-- What a sign-up adds once it has a session: its inviter and the device it was made on.

create table private.signup_fingerprints (
  user_id uuid primary key references public.users on delete cascade,
  fingerprint text not null,
  created_at timestamptz not null default now()
);

create index on private.signup_fingerprints (fingerprint);

alter table private.signup_fingerprints enable row level security;

-- The number to which the links with this one lead. Replaced along with the number market, where people change theirs.
create function private.linked_number(p_number text) returns text
language sql stable set search_path = '' as $$
  select p_number;
$$;

-- Sets the referrer once, within a day of the proof that opened the account: an old one would bring a friend its
-- reward at once. A code that is unknown, the user's own, that of anyone below them or that of someone who has
-- blocked them is ignored.
create function private.bind_referrer(p_user_id uuid, p_code text) returns void
language plpgsql set search_path = '' as $$
declare
  v_referrer_id uuid := (select user_id from public.users where zumi_number = private.linked_number(p_code));
begin
  if v_referrer_id is null or private.has_blocked(v_referrer_id, p_user_id) or exists (
    select from auth.users
    where id = p_user_id and least(email_confirmed_at, phone_confirmed_at) < now() - interval '1 day'
  ) then
    return;
  end if;

  -- One binding at a time: two that each see no circle could close one together.
  perform pg_advisory_xact_lock(hashtext('private.bind_referrer'));

  with recursive upline (user_id) as (
    select v_referrer_id
    union
    select referrer_id from private.user_referrers join upline using (user_id)
  )
  insert into private.user_referrers (user_id, referrer_id)
  select p_user_id, v_referrer_id where p_user_id not in (select user_id from upline)
  on conflict do nothing;
end;
$$;

-- Safe to repeat. `p_phone` is a number that the authentication service has confirmed, or null.
create function private.register_user(p_user_id uuid, p_phone text, p_code text, p_fingerprint text) returns text
language plpgsql set search_path = '' as $$
begin
  perform private.bind_referrer(p_user_id, p_code);

  if p_phone is not null then
    update public.users set account_status = 'active'
    where user_id = p_user_id and account_status = 'pending_verification';

    if not exists (select from private.user_phones where user_id = p_user_id or phone = p_phone) then
      perform private.record_verified_phone(p_user_id, p_phone);
    end if;
  end if;

  if p_fingerprint is not null then
    insert into private.signup_fingerprints (user_id, fingerprint) values (p_user_id, p_fingerprint)
    on conflict do nothing;
  end if;

  return (select zumi_number from public.users where user_id = p_user_id);
end;
$$;
