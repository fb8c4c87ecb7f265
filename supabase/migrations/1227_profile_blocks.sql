-- Whom a user has blocked. Only the backend writes it, and the blocked user is not told.

create table public.user_blocks (
  blocker_user_id uuid not null references public.users on delete cascade,
  blocked_user_id uuid not null references public.users on delete cascade,
  created_at timestamptz not null default now(),
  primary key (blocker_user_id, blocked_user_id),
  check (blocker_user_id <> blocked_user_id)
);

create index on public.user_blocks (blocked_user_id);

alter table public.user_blocks enable row level security;

grant select on public.user_blocks to authenticated;

create policy "Users see whom they have blocked" on public.user_blocks
  for select to authenticated using (blocker_user_id = (select auth.uid()));
