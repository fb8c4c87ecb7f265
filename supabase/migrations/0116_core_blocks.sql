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

create function private.has_blocked(p_blocker_id uuid, p_blocked_id uuid) returns boolean
language sql stable set search_path = '' as $$
  select exists (
    select from public.user_blocks where blocker_user_id = p_blocker_id and blocked_user_id = p_blocked_id
  );
$$;

-- Whatever lets one user reach another calls this. Whatever is written into their direct chat already does.
create function private.refuse_if_blocked(p_sender_id uuid, p_recipient_id uuid) returns void
language plpgsql set search_path = '' as $$
begin
  if private.has_blocked(p_recipient_id, p_sender_id) then
    raise 'blocked_by_recipient';
  end if;
end;
$$;
