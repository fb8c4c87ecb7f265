-- One row for each attempt to call. Ringing, answering and hanging up are all changes of that row.

create table public.active_calls (
  id uuid primary key default gen_random_uuid(),
  caller_id uuid not null references public.users on delete cascade,
  -- Who held the dialled number when it rang, if anybody. Numbers change hands, so the rules go by ids.
  callee_id uuid references public.users on delete set null,
  caller_zumi_number text not null check (length(caller_zumi_number) <= 32),
  callee_zumi_number text not null check (length(callee_zumi_number) between 1 and 32),
  channel_name text not null check (length(channel_name) <= 72),
  call_mode text not null check (call_mode in ('audio', 'video')),
  call_type text not null default 'normal' check (call_type in ('normal', 'interpreter', 'avatar')),
  status text not null default 'ringing'
    check (status in ('ringing', 'answered', 'ended', 'cancelled', 'declined', 'missed')),
  -- The language into which each side wants their own speech translated, for this call only.
  caller_lang_override text check (length(caller_lang_override) <= 16),
  callee_lang_override text check (length(callee_lang_override) <= 16),
  created_at timestamptz not null default now(),
  answered_at timestamptz,
  -- A key of the device that answered, since all of a callee's devices ring.
  answered_on uuid,
  ended_at timestamptz,

  constraint calls_somebody_else check (caller_zumi_number <> callee_zumi_number),
  constraint names_the_room_of_both check (
    channel_name = 'zumichat'
      || least(caller_zumi_number collate "C", callee_zumi_number)
      || greatest(caller_zumi_number collate "C", callee_zumi_number)
  )
);

create index on public.active_calls (caller_id, created_at desc);
create index on public.active_calls (callee_id, created_at desc);
create index on public.active_calls (callee_id, created_at desc) where status in ('ringing', 'answered');
create unique index one_ring_for_each_caller on public.active_calls (caller_id) where status = 'ringing';
create unique index one_ring_for_each_pair on public.active_calls (
  least(caller_id, callee_id), greatest(caller_id, callee_id)
) where status = 'ringing';

alter publication supabase_realtime add table public.active_calls;

alter table public.active_calls enable row level security;
call private.limit_inserts('public.active_calls', 300, '1 hour');

grant
  select,
  insert (id, caller_id, caller_zumi_number, callee_zumi_number, channel_name, call_mode, call_type, status),
  update (status, answered_at, answered_on, ended_at, caller_lang_override, callee_lang_override)
on public.active_calls to authenticated;

create policy "The two parties read a call" on public.active_calls
  for select to authenticated using (caller_id = (select auth.uid()) or callee_id = (select auth.uid()));

create policy "Users ring from their own number" on public.active_calls
  for insert to authenticated
  with check (
    status = 'ringing'
    and caller_id = (select auth.uid())
    and caller_zumi_number = (select zumi_number from public.users where user_id = (select auth.uid()))
  );

create policy "The two parties update a call" on public.active_calls
  for update to authenticated using (caller_id = (select auth.uid()) or callee_id = (select auth.uid()));

create function private.record_callee() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.callee_id := (select user_id from private.people where zumi_number = new.callee_zumi_number);
  return new;
end;
$$;

create trigger record_callee before insert on public.active_calls
  for each row execute function private.record_callee();

-- The job that ends a ring comes up to a minute late, so whatever a ring permits asks this itself.
create function private.has_rung_out(p_call public.active_calls) returns boolean
language sql stable set search_path = '' as $$
  select p_call.status = 'ringing' and p_call.created_at < now() - interval '1 minute';
$$;

grant execute on function private.has_rung_out to authenticated;

-- A call only moves forward. Its times are the server's, since the clocks of two devices disagree.
create function private.advance_call() returns trigger
language plpgsql set search_path = '' as $$
declare
  v_device constant uuid := new.answered_on;
begin
  new.answered_at := old.answered_at;
  new.answered_on := old.answered_on;
  new.ended_at := old.ended_at;

  -- Both sides report the end, so a change of a finished call is no error: it just has no effect.
  if old.status not in ('ringing', 'answered') or new.status = old.status then
    new.status := old.status;
  elsif private.has_rung_out(old) then
    new.status := 'missed';
    new.ended_at := now();
  elsif new.status = 'ended' then
    new.ended_at := now();
  elsif new.status = 'answered' and old.callee_id = auth.uid() then
    new.answered_at := now();
    new.answered_on := v_device;
  else
    raise insufficient_privilege using message = 'Only the callee answers a call, and either party ends it';
  end if;
  return new;
end;
$$;

create trigger advance_call before update on public.active_calls
  for each row when (current_user = 'authenticated') execute function private.advance_call();

create trigger guard_caller_language before update of caller_lang_override on public.active_calls
  for each row when (current_user = 'authenticated' and old.caller_id <> auth.uid())
  execute function private.refuse_write('Only the caller sets caller_lang_override');

create trigger guard_callee_language before update of callee_lang_override on public.active_calls
  for each row when (current_user = 'authenticated' and old.callee_id is distinct from auth.uid())
  execute function private.refuse_write('Only the callee sets callee_lang_override');
