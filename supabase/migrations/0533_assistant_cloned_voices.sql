-- The voices that the backend has had made at the speech service, whose account may hold those of others too.

create table private.cloned_voices (
  -- Noted before the voice is made, so that it can be found if nobody lives to hear its id.
  name text primary key,
  -- Whose it is, also after they are gone.
  user_id uuid not null,
  voice_id text,
  created_at timestamptz not null default now()
);

alter table private.cloned_voices enable row level security;

create function private.unused_voices() returns setof text
language sql stable set search_path = '' as $$
  select name from private.cloned_voices as voice
  where (voice_id is not null or created_at < now() - interval '10 minutes') and not exists (
    select from public.users as account
    where account.user_id = voice.user_id and account.voice_id = voice.voice_id
  );
$$;

-- Whoever regrets it takes their voice back. The job deletes it at the speech service.
create function public.forget_my_voice() returns void
language sql security definer set search_path = '' as $$
  update public.users set voice_id = null, voice_cloned_at = null where user_id = (select auth.uid());
  update public.user_profiles set voice_id = null where user_id = (select auth.uid());
$$;

grant execute on function public.forget_my_voice to authenticated;

insert into private.jobs (name, every) values ('forget-unused-voices', '5 minutes');
