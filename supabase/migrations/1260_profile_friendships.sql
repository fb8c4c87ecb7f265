-- One row for each pair of users. They are friends once both have confirmed.

create table public.friendships (
  id uuid primary key default gen_random_uuid(),
  user_a_id uuid not null references auth.users on delete cascade,
  user_b_id uuid not null references auth.users on delete cascade,
  relation_source text not null default 'manual' check (relation_source in ('manual', 'imported')),
  a_confirmed boolean not null default false,
  b_confirmed boolean not null default false,
  a_confirmed_at timestamptz,
  b_confirmed_at timestamptz,
  is_active boolean not null default true,
  unique (user_a_id, user_b_id),
  check (user_a_id < user_b_id)
);

create index on public.friendships (user_b_id);

alter table public.friendships enable row level security;

grant select on public.friendships to authenticated;

create policy "The two users read their friendship" on public.friendships
  for select to authenticated using ((select auth.uid()) in (user_a_id, user_b_id));

-- Whom a user can hand something to without a search: their friends, and the peers of their 50 latest direct chats.
create view public.my_contacts with (security_invoker) as
with friend as (
  select case when user_a_id = (select auth.uid()) then user_b_id else user_a_id end as user_id
  from public.friendships
  where (select auth.uid()) in (user_a_id, user_b_id) and is_active and a_confirmed and b_confirmed
), recent as (
  select (array_remove(direct_pair, (select auth.uid())))[1] as user_id, last_message_at
  from public.chat_conversations
  where id in (select private.my_chat_ids()) and type = 'direct' and direct_pair is not null
  order by last_message_at desc nulls last limit 50
)
select
  user_id, profile.display_name, profile.avatar_url, profile.zumi_number,
  case when friend.user_id is null then 'recent' else 'friend' end as source, recent.last_message_at as last_at
from friend full join recent using (user_id) join public.user_profiles as profile using (user_id);

grant select on public.my_contacts to authenticated;
