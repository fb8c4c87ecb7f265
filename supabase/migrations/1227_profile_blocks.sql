-- Whom a user has blocked. Only the backend writes it, and only the blocker reads it.

create table public.user_blocks (
  id uuid primary key default gen_random_uuid(),
  blocker_user_id uuid not null references public.users on delete cascade,
  blocked_user_id uuid not null references public.users on delete cascade,
  reason text,
  created_at timestamptz not null default now(),
  unique (blocker_user_id, blocked_user_id),
  check (blocker_user_id <> blocked_user_id)
);

create index on public.user_blocks (blocked_user_id);

alter table public.user_blocks enable row level security;

grant select on public.user_blocks to authenticated;

create policy "Users see whom they have blocked" on public.user_blocks
  for select to authenticated using (blocker_user_id = (select auth.uid()));

-- Whatever lets one user reach another calls this. Whatever is written into their direct chat already does.
create function private.refuse_if_blocked(p_sender_id uuid, p_recipient_id uuid) returns void
language plpgsql set search_path = '' as $$
begin
  if exists (
    select from public.user_blocks where blocker_user_id = p_recipient_id and blocked_user_id = p_sender_id
  ) then
    raise 'blocked_by_recipient';
  end if;
end;
$$;

-- These two run after the insert, once the row rules have checked the sender. Before it, a forged sender
-- would learn who has blocked whom.

create function private.refuse_blocked_sender() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.refuse_if_blocked(new.sender_id, person)
  from public.chat_conversations as chat, unnest(chat.direct_pair) as person
  where chat.id = new.conversation_id and person <> new.sender_id;
  return null;
end;
$$;

create trigger refuse_blocked_sender after insert on public.chat_messages
  for each row execute function private.refuse_blocked_sender();

create function private.refuse_blocked_caller() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.refuse_if_blocked(new.caller_id, new.callee_id);
  return null;
end;
$$;

create trigger refuse_blocked_caller after insert on public.active_calls
  for each row execute function private.refuse_blocked_caller();
