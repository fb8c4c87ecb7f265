-- A guest's chat with My AI. The count and the history have different keys on purpose: the count must
-- survive an emptied device, and the history must stay apart on devices that look alike.

create table private.guest_turn_counts (
  -- The device's network and fingerprint. A whole city has the same phone, so the fingerprint alone is nobody's.
  guest text primary key,
  turns integer not null,
  last_turn_at timestamptz not null default now()
);

alter table private.guest_turn_counts enable row level security;

create table private.guest_turns (
  id bigint generated always as identity primary key,
  -- The digest of a random key that only the guest's device knows.
  key_digest text not null,
  question text not null,
  answer text not null,
  created_at timestamptz not null default now()
);

create index on private.guest_turns (key_digest, id);

alter table private.guest_turns enable row level security;

-- Counts a turn, unless the guest has had them all.
create function private.claim_guest_turn(p_guest text, p_limit integer) returns boolean
language sql set search_path = '' as $$
  with claimed as (
    insert into private.guest_turn_counts as counted (guest, turns) values (p_guest, 1)
    on conflict (guest) do update set turns = counted.turns + 1, last_turn_at = now()
    where counted.turns < p_limit
    returning guest
  )
  select exists (select from claimed);
$$;

-- Moves a guest's turns into the My AI chat of the account that the guest has become. Safe to repeat.
create function private.adopt_guest_turns(p_user_id uuid, p_key_digest text) returns void
language plpgsql set search_path = '' as $$
declare
  chat_id constant uuid := private.find_or_create_personal_chat(p_user_id, 'my_ai');
begin
  with moved as (delete from private.guest_turns where key_digest = p_key_digest returning *)
  insert into public.chat_messages (conversation_id, sender_id, content_type, content, created_at)
  select chat_id, p_user_id, line.*
  from moved, lateral (
    values ('text', question, created_at), ('ai', answer, created_at + interval '1 millisecond')
  ) as line (content_type, content, sent_at)
  where line.content <> '';
end;
$$;

-- Counts go too: neighbours may have like devices, so none may stay used up for good.
create function private.purge_guest_turns() returns void
language sql set search_path = '' as $$
  delete from private.guest_turns where created_at <= now() - interval '7 days';
  delete from private.guest_turn_counts where last_turn_at <= now() - interval '7 days';
$$;

insert into private.jobs (name, every, function_name)
values ('purge-guest-turns', '1 hour', 'private.purge_guest_turns');
