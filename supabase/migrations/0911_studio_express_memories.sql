-- What a user told My AI on the way to a gift video.

create table public.express_memories (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  intent text not null,
  answers jsonb not null,
  stage text not null,
  created_at timestamptz not null default now()
);

create index on public.express_memories (user_id, created_at desc);

alter table public.express_memories enable row level security;

grant select on public.express_memories to authenticated;

create policy "Owners read their memories" on public.express_memories
  for select to authenticated using (user_id = (select auth.uid()));
