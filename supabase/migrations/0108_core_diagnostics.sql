-- Start-up and crash reports. They matter most when nobody could sign in, so anyone may send one;
-- every column, and what a day adds, is bounded for that reason.

create table public.mobile_diagnostics (
  id uuid primary key default gen_random_uuid(),
  user_id uuid references auth.users on delete cascade,
  event_type text not null check (char_length(event_type) <= 64),
  severity text not null default 'error' check (severity in ('info', 'error', 'fatal')),
  route text check (char_length(route) <= 2000),
  app_version text check (char_length(app_version) <= 64),
  platform text check (platform in ('mobile', 'web')),
  user_agent text check (char_length(user_agent) <= 1000),
  message text check (char_length(message) <= 1000),
  stack text check (char_length(stack) <= 6000),
  context jsonb check (char_length(context::text) <= 16000),
  created_at timestamptz not null default now()
);

create index on public.mobile_diagnostics (user_id);
create index on public.mobile_diagnostics (created_at);

alter table public.mobile_diagnostics enable row level security;

grant insert (user_id, event_type, severity, route, app_version, platform, user_agent, message, stack, context)
  on public.mobile_diagnostics to anon, authenticated;
grant select on public.mobile_diagnostics to authenticated;

create policy "Anyone reports, namelessly or as themselves" on public.mobile_diagnostics
  for insert to anon, authenticated
  with check (user_id is null or user_id = (select auth.uid()));

create policy "Platform administrators read reports" on public.mobile_diagnostics
  for select to authenticated using ((select private.administers_module('*')));

-- The limits are bytes. Visitors share an allowance of their own, so that they cannot crowd the users out.
create function private.limit_diagnostics() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_limits jsonb := case
    when auth.uid() is null then jsonb_build_object('diagnostics:visitors', 20e6)
    else jsonb_build_object('diagnostics:users', 100e6, 'diagnostics:' || auth.uid(), 1e6)
  end;
begin
  if not private.count_within(v_limits, '1 day', octet_length(new::text)) then raise 'RATE_LIMITED'; end if;
  return null;
end;
$$;

create trigger limit_diagnostics after insert on public.mobile_diagnostics
  for each row execute function private.limit_diagnostics();

create function private.purge_diagnostics() returns void
language sql set search_path = '' as $$
  delete from public.mobile_diagnostics where created_at < now() - interval '30 days'
$$;

insert into private.jobs (name, every, function_name)
values ('purge-diagnostics', '1 day', 'private.purge_diagnostics');
