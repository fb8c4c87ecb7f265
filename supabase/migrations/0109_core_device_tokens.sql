-- Push tokens. A token names a phone, and belongs to whoever last signed in on it, until that session ends.

create table public.device_tokens (
  user_id uuid not null references auth.users on delete cascade,
  token text not null check (length(token) <= 2000),
  platform text not null check (length(platform) <= 32),
  last_seen_at timestamptz not null default now(),
  -- With the session goes the token, wherever and however it is ended.
  session_id uuid references auth.sessions on delete cascade,
  primary key (user_id, token)
);

create index on public.device_tokens (token);
create index on public.device_tokens (session_id);

alter table public.device_tokens enable row level security;
call private.limit_inserts('public.device_tokens', 50, '1 day');

grant select, insert, update, delete on public.device_tokens to authenticated;

create policy "Users keep their own tokens" on public.device_tokens
  for all to authenticated using (user_id = (select auth.uid()));

-- The new user cannot see the previous user's row, so the database removes it for them.
create function private.take_over_device_token() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  -- Two saves at once would otherwise each miss the other's uncommitted row.
  perform pg_advisory_xact_lock(hashtextextended('device_token:' || new.token, 0));
  delete from public.device_tokens where token = new.token and user_id <> new.user_id;
  new.session_id := private.my_session_id();
  return new;
end;
$$;

create trigger take_over_token before insert or update on public.device_tokens
  for each row execute function private.take_over_device_token();
