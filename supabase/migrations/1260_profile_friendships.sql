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
-- Enough for a whole address book. An answer, or asking the same person again, writes no new row.
call private.limit_inserts('public.friendships', 300, '1 day', p_newcomers => 600);

grant
  select,
  insert (user_a_id, user_b_id, relation_source, a_confirmed, b_confirmed, a_confirmed_at, b_confirmed_at, is_active),
  update (user_a_id, user_b_id, relation_source, a_confirmed, b_confirmed, a_confirmed_at, b_confirmed_at, is_active)
on public.friendships to authenticated;

create policy "The two users read their friendship" on public.friendships
  for select to authenticated using ((select auth.uid()) in (user_a_id, user_b_id));

create policy "Users ask another person to be friends" on public.friendships
  for insert to authenticated
  with check (
    (select auth.uid()) in (user_a_id, user_b_id)
    and (select count(*) from private.people where user_id in (user_a_id, user_b_id) and account_status <> 'system') = 2
  );

create policy "The two users answer for their friendship" on public.friendships
  for update to authenticated using ((select auth.uid()) in (user_a_id, user_b_id));

create trigger guard_pair before update on public.friendships
  for each row when ((new.user_a_id, new.user_b_id) <> (old.user_a_id, old.user_b_id))
  execute function private.refuse_write('A friendship keeps its two users');

-- An upsert sends both sides. The other user's stays as it is stored, which in a new row is unconfirmed.
create function private.keep_other_side() returns trigger
language plpgsql set search_path = '' as $$
begin
  if new.user_a_id = auth.uid() then
    new.b_confirmed := coalesce(old.b_confirmed, false);
    new.b_confirmed_at := old.b_confirmed_at;
  else
    new.a_confirmed := coalesce(old.a_confirmed, false);
    new.a_confirmed_at := old.a_confirmed_at;
  end if;
  return new;
end;
$$;

create trigger keep_other_side before insert or update on public.friendships
  for each row when (current_user = 'authenticated') execute function private.keep_other_side();

create function private.refuse_request() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_other_id uuid;
begin
  select other_id into v_other_id
  from (
    values (new.user_a_id, new.a_confirmed, new.user_b_id), (new.user_b_id, new.b_confirmed, new.user_a_id)
  ) as side (asker_id, has_asked, other_id)
  where asker_id = auth.uid() and has_asked;
  if not found then
    return null;
  end if;

  if not private.has_met(auth.uid(), v_other_id) then
    raise 'user_not_found';
  end if;
  perform private.refuse_if_blocked(auth.uid(), v_other_id);
  return null;
end;
$$;

-- A blocked user may still withdraw.
create trigger refuse_request after insert or update on public.friendships
  for each row when (new.is_active) execute function private.refuse_request();

-- The other hears of it from My AI, once a month at most: one can ask, withdraw and ask again all day. What was never
-- answered can be asked again without withdrawing.
create function private.tell_of_request() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_asks constant boolean := case auth.uid()
    when new.user_a_id then new.a_confirmed and (old.a_confirmed and new.b_confirmed) is not true
    else new.b_confirmed and (old.b_confirmed and new.a_confirmed) is not true
  end;
  v_other_id constant uuid := case auth.uid() when new.user_a_id then new.user_b_id else new.user_a_id end;
  v_asker record;
begin
  if not v_asks or private.count_call(format('friend-request:%s:%s', auth.uid(), v_other_id), '30 days') > 1 then
    return null;
  end if;

  select format('🤝 %s(Zumi:%s) ', private.quoted_name(display_name) || ' ', zumi_number) as name, zumi_number
  into v_asker
  from private.people where user_id = auth.uid();
  if new.a_confirmed and new.b_confirmed then
    perform private.tell_as_my_ai(
      v_other_id, v_asker.name || 'has added you too. You are friends now.', v_asker.name || '也添加了你，你们现在是好友了。');
  else
    perform private.tell_as_my_ai(
      v_other_id, v_asker.name || 'would like to be your friend.', v_asker.name || '想加你为好友。',
      private.page_button('See request', '查看请求', '/home/add-friend?u=' || v_asker.zumi_number));
  end if;
  return null;
end;
$$;

create trigger tell_of_request after insert or update on public.friendships
  for each row when (new.is_active and current_user = 'authenticated') execute function private.tell_of_request();

-- What a device sends in place of a contact's number: the SHA-256 of its digits.
create function private.phone_hash(p_phone text) returns text
language sql immutable set search_path = '' as $$
  select encode(sha256(convert_to(regexp_replace(p_phone, '\D', '', 'g'), 'utf8')), 'hex');
$$;

create index on private.user_phones (private.phone_hash(phone));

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
from friend full join recent using (user_id) join private.seen_people as profile using (user_id);

grant select on public.my_contacts to authenticated;
