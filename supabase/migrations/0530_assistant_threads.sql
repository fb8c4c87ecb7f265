-- A user's conversations with the assistant in its other roles. The My AI chat is an ordinary chat.

create table public.conversations (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  type text not null check (type in (
    'my_ai', 'voice_chat', 'ai_call', 'contestant_ai', 'user_chat', 'ai_video_studio'
  )),
  title text not null check (length(title) <= 200),
  color text check (length(color) <= 64),
  contestant_id text check (contestant_id is null or type = 'contestant_ai')
    check (length(contestant_id) <= 100),
  -- With whom a translated call is held. Its title names only the two numbers.
  peer_id uuid references public.user_profiles on delete set null,
  last_message text check (length(last_message) <= 2000),
  last_message_at timestamptz not null default now(),
  unread_count integer not null default 0 check (unread_count >= 0),
  created_at timestamptz not null default now()
);

create index on public.conversations (user_id, last_message_at desc);
create index on public.conversations (peer_id) where peer_id is not null;

-- Two tabs that find or create a thread at once get the same one. Calls keep a thread for each peer.
create unique index on public.conversations (user_id, type, contestant_id) nulls not distinct
  where type <> 'ai_call';

alter table public.conversations enable row level security;
call private.limit_inserts('public.conversations', 200, '1 hour');

grant
  select,
  insert (user_id, type, title, color, contestant_id, peer_id),
  update (last_message, last_message_at, unread_count),
  delete
on public.conversations to authenticated;

create policy "Threads belong to their owner" on public.conversations
  for all to authenticated using (user_id = (select auth.uid()));

create table public.conversation_messages (
  id uuid primary key default gen_random_uuid(),
  conversation_id uuid not null references public.conversations on delete cascade,
  user_id uuid not null references public.users on delete cascade,
  role text not null check (role in ('user', 'assistant')),
  content text not null check (length(content) <= 20000),
  audio_url text check (length(audio_url) <= 2000),
  created_at timestamptz not null default now()
);

create index on public.conversation_messages (conversation_id, created_at desc);
create index on public.conversation_messages (user_id);

alter table public.conversation_messages enable row level security;
call private.limit_inserts('public.conversation_messages', 300, '1 minute');

grant select, insert (conversation_id, user_id, role, content, audio_url)
on public.conversation_messages to authenticated;

create policy "Owners read their thread messages" on public.conversation_messages
  for select to authenticated using (user_id = (select auth.uid()));

create policy "Owners write into their own threads" on public.conversation_messages
  for insert to authenticated
  with check (
    user_id = (select auth.uid())
    and exists (select from public.conversations where id = conversation_id and user_id = (select auth.uid()))
  );

create function private.keep_thread_preview() returns trigger
language plpgsql set search_path = '' as $$
begin
  update public.conversations
  set last_message = left(new.content, 100), last_message_at = new.created_at
  where id = new.conversation_id;
  return null;
end;
$$;

create trigger keep_thread_preview after insert on public.conversation_messages
  for each row execute function private.keep_thread_preview();

-- Lets a feed that is filtered by user hear of a delete.
alter table public.conversations replica identity full;
alter publication supabase_realtime add table public.conversations, public.conversation_messages;
