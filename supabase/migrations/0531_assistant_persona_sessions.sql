-- What a persona remembers of its conversation with one user, typed or spoken.

create table private.persona_sessions (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  avatar_id text not null,
  turns jsonb not null default '[]',
  updated_at timestamptz not null default now()
);

create index on private.persona_sessions (user_id);

alter table private.persona_sessions enable row level security;

create function private.purge_persona_sessions() returns void
language sql set search_path = '' as $$
  delete from private.persona_sessions where updated_at < now() - interval '1 day';
$$;

insert into private.jobs (name, every, function_name)
values ('purge-persona-sessions', '1 hour', 'private.purge_persona_sessions');
