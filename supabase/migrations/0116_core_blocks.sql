-- Whom a user has blocked. Only the backend writes it, and only the blocker reads it.

create table public.user_blocks (
  id uuid primary key default gen_random_uuid(),
  blocker_user_id uuid not null references public.users on delete cascade,
  blocked_user_id uuid not null references public.users on delete cascade,
  reason text,
  -- How each goes on seeing the other. A new name of the blocker would lead to them, and a new name or picture of the
  -- blocked user would speak to the blocker.
  blocker_name text,
  blocker_avatar_url text,
  blocked_name text,
  blocked_avatar_url text,
  created_at timestamptz not null default now(),
  unique (blocker_user_id, blocked_user_id),
  check (blocker_user_id <> blocked_user_id)
);

create index on public.user_blocks (blocked_user_id);

alter table public.user_blocks enable row level security;

grant select on public.user_blocks to authenticated;

create policy "Users see whom they have blocked" on public.user_blocks
  for select to authenticated using (blocker_user_id = (select auth.uid()));

create function private.keep_looks() returns trigger
language plpgsql set search_path = '' as $$
begin
  -- Blocking back shows neither of them what the first block hides.
  select blocked_name, blocked_avatar_url, blocker_name, blocker_avatar_url
  into new.blocker_name, new.blocker_avatar_url, new.blocked_name, new.blocked_avatar_url
  from public.user_blocks
  where blocker_user_id = new.blocked_user_id and blocked_user_id = new.blocker_user_id;

  if not found then
    select blocker.display_name, blocker.avatar_url, blocked.display_name, blocked.avatar_url
    into new.blocker_name, new.blocker_avatar_url, new.blocked_name, new.blocked_avatar_url
    from private.people as blocker, private.people as blocked
    where blocker.user_id = new.blocker_user_id and blocked.user_id = new.blocked_user_id;
  end if;
  return new;
end;
$$;

create trigger keep_looks before insert on public.user_blocks
  for each row execute function private.keep_looks();

-- People as the caller sees them. Clients cannot list it, since the REST interface does not serve its schema: a view or
-- row rule that runs with their rights joins it to rows that they may read.
create view private.seen_people as
select
  person.user_id,
  case when block.id is null then person.zumi_number end as zumi_number,
  case
    when block.id is not null then block.blocker_name
    when own.id is not null then own.blocked_name
    else person.display_name
  end as display_name,
  case
    when block.id is not null then block.blocker_avatar_url
    when own.id is not null then own.blocked_avatar_url
    else person.avatar_url
  end as avatar_url,
  person.vip_level, person.kyc_status, person.kyc_level
from private.people as person
left join public.user_blocks as block
  on block.blocker_user_id = person.user_id and block.blocked_user_id = (select auth.uid())
left join public.user_blocks as own
  on own.blocker_user_id = (select auth.uid()) and own.blocked_user_id = person.user_id;

grant select (user_id, zumi_number, display_name, avatar_url) on private.seen_people to anon;
grant select on private.seen_people to authenticated;

-- How somebody appears where several people are told the same. If there is one among them whom they have blocked, nobody
-- is told a name that came after the block.
create function private.look_to_all(p_user_id uuid, p_others uuid[], out display_name text, out avatar_url text)
language sql stable set search_path = '' as $$
  select
    case when block.id is null then person.display_name else block.blocker_name end,
    case when block.id is null then person.avatar_url else block.blocker_avatar_url end
  from private.people as person left join public.user_blocks as block
    on block.blocker_user_id = person.user_id and block.blocked_user_id = any (p_others)
  where person.user_id = p_user_id
  order by block.created_at limit 1;
$$;

create function private.has_blocked(p_blocker_id uuid, p_blocked_id uuid) returns boolean
language sql stable set search_path = '' as $$
  select exists (
    select from public.user_blocks where blocker_user_id = p_blocker_id and blocked_user_id = p_blocked_id
  );
$$;

-- Whatever lets one user reach another calls this. Whatever is written into their direct chat already does. Nobody reads or
-- spends any more what reaches an account that an operator has closed.
create function private.refuse_if_blocked(p_sender_id uuid, p_recipient_id uuid) returns void
language plpgsql set search_path = '' as $$
begin
  if private.has_blocked(p_recipient_id, p_sender_id) then
    raise 'blocked_by_recipient';
  elsif exists (select from auth.users where id = p_recipient_id and banned_until > now()) then
    -- Whoever invites several has to know whom to leave out.
    raise 'recipient_closed' using detail = coalesce(
      (select display_name from public.user_profiles where user_id = p_recipient_id), '');
  end if;
end;
$$;
