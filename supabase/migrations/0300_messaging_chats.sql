-- Chats and who is in them. Clients create only their own My AI chat; human chats come from the
-- functions that start them.

create table public.chat_conversations (
  id uuid primary key default gen_random_uuid(),
  type text not null check (type in ('direct', 'group')),
  -- 'outside_inbox' holds one user's notices from outside messengers and is not listed as a chat.
  kind text check (kind in ('direct', 'group', 'my_ai', 'outside_inbox')),
  title text check (length(title) <= 100),
  description text,
  avatar_url text,
  created_by uuid references public.users on delete set null,
  -- The two people of a direct chat, the lower id first. It outlives their memberships, so that a chat
  -- deleted from the list is found again.
  direct_pair uuid[] unique,

  -- Kept by triggers.
  member_count integer not null default 0,
  last_message_preview text,
  last_message_at timestamptz,
  -- Whose device wrote the last message; null for the backend's cards and notices, which are news to all.
  last_message_by uuid,

  created_at timestamptz not null default now()
);

create unique index one_personal_chat_of_each_kind on public.chat_conversations (created_by, kind)
  where kind in ('my_ai', 'outside_inbox');
create index on public.chat_conversations (created_by);

create table public.chat_members (
  id uuid primary key default gen_random_uuid(),
  conversation_id uuid not null references public.chat_conversations on delete cascade,
  user_id uuid not null references public.users on delete cascade,
  role text not null default 'member' check (role in ('owner', 'member')),
  is_ai boolean not null default false,
  -- Without one, the member would never see the chat as unread.
  last_read_at timestamptz default now(),
  last_clear_at timestamptz,
  -- In a group, members read on from here.
  joined_at timestamptz not null default clock_timestamp(),
  unique (conversation_id, user_id)
);

create index on public.chat_members (user_id, conversation_id);

-- Row rules ask `conversation_id in (select private.my_chat_ids())`, which is evaluated once for a
-- statement, however many rows it reads.
create function private.my_chat_ids() returns setof uuid
language sql stable security definer set search_path = '' as $$
  select conversation_id from public.chat_members where user_id = (select auth.uid());
$$;

create function private.my_group_ids() returns setof uuid
language sql stable security definer set search_path = '' as $$
  select chat.id from public.chat_members as mine join public.chat_conversations as chat on chat.id = mine.conversation_id
  where mine.user_id = (select auth.uid()) and chat.type = 'group';
$$;

create function private.my_ai_chat_id() returns uuid
language sql stable security definer set search_path = '' as $$
  select id from public.chat_conversations where created_by = (select auth.uid()) and kind = 'my_ai';
$$;

create function private.owns_chat(p_conversation_id uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (
    select from public.chat_members
    where conversation_id = p_conversation_id and user_id = (select auth.uid()) and role = 'owner'
  );
$$;

grant execute on function private.my_chat_ids, private.my_group_ids, private.my_ai_chat_id, private.owns_chat
to authenticated;

-- The caller's own memberships, with the marks that tell when one has looked. Nobody else reads those.
create view public.my_memberships as
select conversation_id, user_id, joined_at, last_read_at, last_clear_at from public.chat_members
where user_id = (select auth.uid());

grant select on public.my_memberships to authenticated;

alter table public.chat_conversations enable row level security;
call private.limit_inserts('public.chat_conversations', 100, '1 day');

grant select, insert (id, type, kind, title, created_by) on public.chat_conversations to authenticated;

create policy "Members read a chat, and a My AI chat also its creator" on public.chat_conversations
  for select to authenticated
  using (id in (select private.my_chat_ids()) or (kind = 'my_ai' and created_by = (select auth.uid())));

create policy "Users create their own My AI chat" on public.chat_conversations
  for insert to authenticated
  with check (kind = 'my_ai' and type = 'direct' and created_by = (select auth.uid()));

alter table public.chat_members enable row level security;
call private.limit_inserts('public.chat_members', 100, '1 day');

grant
  select (id, conversation_id, user_id, role, is_ai, joined_at),
  insert (conversation_id, user_id, role, is_ai),
  update (last_read_at, last_clear_at),
  delete
on public.chat_members to authenticated;

create policy "Members see who is in their chats" on public.chat_members
  for select to authenticated
  using (user_id = (select auth.uid()) or conversation_id in (select private.my_chat_ids()));

create policy "Users join their own My AI chat" on public.chat_members
  for insert to authenticated
  with check (
    user_id = (select auth.uid()) and role = 'owner' and not is_ai
    and conversation_id = (select private.my_ai_chat_id())
  );

create policy "Members keep their own read and clear marks" on public.chat_members
  for update to authenticated using (user_id = (select auth.uid()));

-- A device's clock may be fast, and its marks would hide what is written until then. And a device may know of less than
-- another, or a burned message may have been the last.
create function private.cap_marks() returns trigger
language plpgsql set search_path = '' as $$
begin
  if new.last_read_at > now() then new.last_read_at := now(); end if;
  if new.last_clear_at > now() then new.last_clear_at := now(); end if;
  new.last_read_at := greatest(old.last_read_at, new.last_read_at);
  new.last_clear_at := greatest(old.last_clear_at, new.last_clear_at);
  return new;
end;
$$;

create trigger cap_marks before update of last_read_at, last_clear_at on public.chat_members
  for each row when (current_user = 'authenticated') execute function private.cap_marks();

-- A direct chat has no owner, so nobody can be removed from one.
create policy "Members leave, and a group's owner removes others" on public.chat_members
  for delete to authenticated
  using (user_id = (select auth.uid()) or private.owns_chat(conversation_id));

-- Who has left a group or was put out of it.
create table private.group_leavings (
  conversation_id uuid not null references public.chat_conversations on delete cascade,
  user_id uuid not null references public.users on delete cascade,
  -- How often by themselves.
  times integer not null,
  -- As the others knew them on that day. An id must not lead them to a later name.
  display_name text,
  left_at timestamptz not null default clock_timestamp(),
  primary key (conversation_id, user_id)
);

create index on private.group_leavings (user_id);

alter table private.group_leavings enable row level security;

create function private.count_joined_members() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.chat_conversations as chat set member_count = chat.member_count + added.members
  from (select conversation_id, count(*) as members from joined group by conversation_id) as added
  where chat.id = added.conversation_id;
  return null;
end;
$$;

create trigger count_joined_members after insert on public.chat_members
  referencing new table as joined
  for each statement execute function private.count_joined_members();

create function private.see_member_off() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  chat_type text;
begin
  -- The row lock also makes members who leave at once take turns.
  update public.chat_conversations set member_count = member_count - 1 where id = old.conversation_id
  returning type into chat_type;

  if chat_type = 'group' and not exists (
    select from public.chat_members where conversation_id = old.conversation_id and role = 'owner'
  ) then
    -- Skips those who are leaving too: they wait for this transaction, and waiting for them would deadlock.
    update public.chat_members set role = 'owner'
    where id = (
      select id from public.chat_members where conversation_id = old.conversation_id
      order by joined_at, id limit 1 for key share skip locked
    );
  end if;

  -- An account that is being deleted is gone by now, and leaves no name.
  if chat_type = 'group' and exists (select from public.users where user_id = old.user_id) then
    insert into private.group_leavings as leaving (conversation_id, user_id, times, display_name)
    select old.conversation_id, old.user_id, case when old.user_id = auth.uid() then 1 else 0 end, display_name
    from private.look_to_all(
      old.user_id, array(select user_id from public.chat_members where conversation_id = old.conversation_id))
    on conflict (conversation_id, user_id) do update set
      times = leaving.times + excluded.times, display_name = excluded.display_name, left_at = excluded.left_at;
  end if;
  return null;
end;
$$;

create trigger see_member_off after delete on public.chat_members
  for each row execute function private.see_member_off();

-- The names of those who have written in one of the caller's groups and left it while the caller was there.
create function public.group_leavers(p_conversation_id uuid, p_user_ids uuid[])
returns table (user_id uuid, display_name text)
language sql stable security definer set search_path = '' as $$
  select leaving.user_id, leaving.display_name
  from private.group_leavings as leaving join public.chat_members as mine using (conversation_id)
  where conversation_id = p_conversation_id and mine.user_id = (select auth.uid())
    and leaving.user_id = any (p_user_ids) and leaving.left_at > mine.joined_at;
$$;

grant execute on function public.group_leavers to authenticated;
