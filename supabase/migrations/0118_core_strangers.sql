-- How many strangers one account can reach, and be shown, in a day.

-- Also whoever was reached before, so that a person counts once.
create function private.knows(p_user_id uuid, p_other_id uuid) returns boolean
language plpgsql stable set search_path = '' as $$
begin
  return exists (
    select from public.chat_conversations
    where direct_pair = array[least(p_user_id, p_other_id), greatest(p_user_id, p_other_id)]
  ) or exists (
    -- Not any group: a member of a large one could write to everybody in it.
    select from public.chat_members as owner join public.chat_members as member using (conversation_id)
    where owner.user_id = p_user_id and owner.role = 'owner' and member.user_id = p_other_id
  ) or exists (
    select from public.friendships
    where is_active and (
      (user_a_id, user_b_id) = (p_user_id, p_other_id) and b_confirmed
      or (user_a_id, user_b_id) = (p_other_id, p_user_id) and a_confirmed
    )
  ) or exists (
    select from public.active_calls
    where (caller_id, callee_id) in ((p_user_id, p_other_id), (p_other_id, p_user_id))
  ) or exists (
    select from public.wallet_transfers
    where (from_user_id, to_user_id) in ((p_user_id, p_other_id), (p_other_id, p_user_id))
  );
end;
$$;

-- Ids are for good, and so would lead whoever once knew somebody to their new name and number. On its own, an id names and
-- reaches only those who appear in public.
create function private.has_met(p_user_id uuid, p_person_id uuid) returns boolean
language plpgsql stable set search_path = '' as $$
begin
  return p_person_id = p_user_id
    or exists (select from public.live_rooms where host_user_id = p_person_id)
    or exists (select from public.live_comments where user_id = p_person_id)
    or exists (select from public.mall_merchants where user_id = p_person_id)
    or p_user_id is not null and (
      private.knows(p_user_id, p_person_id)
      or exists (select from private.people_shown where (user_id, person_id) = (p_user_id, p_person_id))
      or exists (
        select from public.chat_members as mine join public.chat_members as theirs using (conversation_id)
        where mine.user_id = p_user_id and theirs.user_id = p_person_id
      )
      or exists (select from public.referral_relationships where (referrer_id, referred_id) = (p_user_id, p_person_id))
      or exists (
        select from public.vip_authorizations
        where (authorizer_user_id, authorized_user_id) = (p_user_id, p_person_id)
      )
      or exists (
        select from public.organizations as org join public.organization_members as member on member.org_id = org.id
        where (owner_user_id, member.user_id) in ((p_user_id, p_person_id), (p_person_id, p_user_id))
      )
      or exists (
        select from public.mall_orders as bought join public.mall_merchants as shop on shop.id = merchant_id
        where (shop.user_id, buyer_user_id, payment_status) = (p_user_id, p_person_id, 'paid')
      )
      or exists (
        select from public.number_purchase_requests
        where (holder_id, requester_id) = (p_user_id, p_person_id) and expires_at > now()
      )
      or exists (select from public.admin_roles where (user_id, scope_id) = (p_user_id, p_person_id))
    );
end;
$$;

-- Since when who has gone by a number. One that was given up goes to somebody else in time.
create table private.number_bearers (
  zumi_number text not null,
  since timestamptz not null,
  user_id uuid references public.users on delete set null,
  primary key (zumi_number, since)
);

create index on private.number_bearers (user_id);

alter table private.number_bearers enable row level security;

create function private.note_number_bearer() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into private.number_bearers (zumi_number, since, user_id)
  select new.zumi_number, case count(*) when 0 then '-infinity' else now() end, new.user_id
  from private.number_bearers where zumi_number = new.zumi_number
  on conflict (zumi_number, since) do update set user_id = excluded.user_id;
  return null;
end;
$$;

create trigger note_number_bearer after insert or update of zumi_number on public.users
  for each row execute function private.note_number_bearer();

-- Whom a text means by a number.
create function private.person_meant(p_number text, p_written_at timestamptz) returns uuid
language sql stable set search_path = '' as $$
  select user_id from private.number_bearers where zumi_number = p_number and since <= p_written_at
  order by since desc limit 1;
$$;

-- A visitor gets no number to call. Nor does whoever has blocked a stranger in a meeting, who still needs the name.
create function public.people_by_id(p_user_ids uuid[]) returns table (
  user_id uuid, zumi_number text, display_name text, avatar_url text
)
language sql stable security definer set search_path = '' as $$
  select user_id, case when has_met and auth.uid() is not null then zumi_number end, display_name, avatar_url
  from private.seen_people, lateral private.has_met(auth.uid(), user_id)
  where user_id = any (p_user_ids) and (has_met or private.has_blocked(auth.uid(), user_id));
$$;

grant execute on function public.people_by_id to anon, authenticated;

-- Whatever reaches another user by their number or id calls this first: a chat, a group, a card, a ring, money. There is
-- room for a club of 150 and the rest of the day. A server function names the address of its caller.
create function private.count_strangers(
  p_user_id uuid, p_people uuid[], p_address text default private.caller_address()
) returns void
language plpgsql set search_path = '' as $$
declare
  v_strangers constant integer := (
    select count(*) from unnest(p_people) as person
    where person <> p_user_id and not private.knows(p_user_id, person)
  );
  v_reached bigint;
begin
  if v_strangers = 0 then return; end if;

  v_reached := private.count_call('strangers:' || p_user_id, '1 day', v_strangers);
  if v_reached > 200 or not private.count_within(
    private.newcomers_limits('strangers', p_user_id, p_address, 400, v_reached <= 3), '1 day', v_strangers)
  then
    raise 'too_many_strangers';
  end if;
end;
$$;

-- Whom a search, a phone book or a typed number has shown to whom. A person counts once a day, since a search runs at each
-- pause in the typing.
create table private.people_shown (
  user_id uuid not null references public.users on delete cascade,
  person_id uuid not null references public.users on delete cascade,
  shown_at timestamptz not null default now(),
  primary key (user_id, person_id)
);

create index on private.people_shown (person_id);
create index on private.people_shown (shown_at);

alter table private.people_shown enable row level security;

-- Gives how many of them are new. Whoever has just been found again can be reached.
create function private.note_people_shown(p_user_id uuid, p_people uuid[]) returns integer
language plpgsql set search_path = '' as $$
declare
  v_new integer;
begin
  insert into private.people_shown (user_id, person_id) select p_user_id, person from unnest(p_people) as person
  on conflict do nothing;
  get diagnostics v_new = row_count;
  update private.people_shown set shown_at = now()
  where user_id = p_user_id and person_id = any (p_people) and shown_at < now() - interval '1 hour';
  return v_new;
end;
$$;

-- Numbers follow one another, Zumi's as well as phones', and names are easily guessed: what a day shows must not add up to
-- a list of all members.
create function private.count_people_shown(p_user_id uuid, p_people uuid[], p_address text) returns void
language plpgsql set search_path = '' as $$
declare
  v_new constant integer := private.note_people_shown(p_user_id, p_people);
begin
  if private.count_call('people-shown:' || p_user_id, '1 day', v_new) > 1000 then
    raise 'RATE_LIMITED';
  end if;
  -- Only `may_browse_people` has a limit for these.
  perform private.count_call(key, '1 day', v_new)
  from jsonb_object_keys(private.newcomers_limits('people-shown', p_user_id, p_address, 0)) as key;
end;
$$;

-- Whether a search may still match parts of names. New accounts of one network have as much together as two others.
create function private.may_browse_people(p_user_id uuid, p_most integer, p_address text) returns boolean
language sql stable set search_path = '' as $$
  select not private.is_used_up(
    jsonb_build_object('people-shown:' || p_user_id, p_most)
      || private.newcomers_limits('people-shown', p_user_id, p_address, 2 * p_most)
  );
$$;

create function private.forget_people_shown() returns void
language sql set search_path = '' as $$
  delete from private.people_shown where shown_at < now() - interval '1 day';
$$;

insert into private.jobs (name, every, function_name)
values ('forget-people-shown', '1 hour', 'private.forget_people_shown');
