-- The personas that answer in an avatar chat: a contestant's, or a user's own.

create table public.ai_avatars (
  id uuid primary key default gen_random_uuid(),
  owner_type text not null check (owner_type in ('user', 'contestant')),
  -- A user's id or a contestant's, as `owner_type` says.
  owner_id uuid not null,
  is_active boolean not null default true,
  bio text check (length(bio) <= 4000),
  personality text check (length(personality) <= 1000),
  voice_id text check (length(voice_id) <= 200),
  created_at timestamptz not null default now(),
  unique (owner_type, owner_id)
);

alter table public.ai_avatars enable row level security;

grant select on public.ai_avatars to authenticated;

create policy "Signed-in users read avatars" on public.ai_avatars for select to authenticated using (true);
