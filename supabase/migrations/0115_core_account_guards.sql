-- Two tests before anything leaves an account. `post_money` makes both, also for a job, which has no caller.

-- A token outlives its session by up to an hour. Visitors, service keys and jobs have none that could end.
-- PL/pgSQL keeps the plan: each request asks this, and a change feed asks it for each of its listeners.
create function private.has_live_session() returns boolean
language plpgsql stable security definer set search_path = '' as $$
declare
  v_session_id constant uuid := private.my_session_id();
begin
  return v_session_id is null or exists (select from auth.sessions where id = v_session_id);
end;
$$;

grant execute on function private.has_live_session to anon, authenticated;

-- The status is 401, by which a client knows that its user must sign in again.
create function private.require_live_session() returns void
language plpgsql stable set search_path = '' as $$
begin
  if not private.has_live_session() then
    raise sqlstate 'PT401' using message = 'session_ended';
  end if;
end;
$$;

grant execute on function private.require_live_session to anon, authenticated;

-- The REST service calls it before each request. What comes another way is ruled in `1903_core_ended_sessions.sql`.
alter role authenticator set pgrst.db_pre_request = 'private.require_live_session';
notify pgrst, 'reload config';

-- Whoever borrows a session must not get a way in that outlives it. So it gives or takes a password only when its user
-- has just signed in, and renewing it does not make it young again.
create function private.has_just_signed_in(p_session_id uuid) returns boolean
language sql stable set search_path = '' as $$
  select exists (select from auth.sessions where id = p_session_id and created_at > now() - interval '15 minutes');
$$;

-- For a device that signed out without a network. It has no token left, but knows the session's id, as only its user does.
create function public.sign_out_sessions(p_ids uuid[]) returns void
language sql security definer set search_path = '' as $$
  delete from auth.sessions where id = any (p_ids[:100]);
$$;

grant execute on function public.sign_out_sessions to anon, authenticated;

create function private.guard_live_session() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.require_live_session();
  return new;
end;
$$;

create trigger guard_live_session before update of webauthn_credential on public.user_profiles
  for each row execute function private.guard_live_session();

-- An account whose password was reset by quiz, perhaps by a stranger who guessed well.
create table private.recovery_holds (
  user_id uuid primary key references public.users on delete cascade,
  held_since timestamptz not null default now(),
  held_until timestamptz not null
);

alter table private.recovery_holds enable row level security;

insert into public.admin_config (key, category, value_type, value_num, max_value, unit, description_en, description_cn)
values ('account.recovery.hold_hours', 'account', 'number', 72, 8760, 'hours',
  'How long an account can only be read after its password was reset by quiz', '答题重置密码后，账户只能查看的时长');

-- The refusal's detail is the end of the hold, in ISO 8601.
create function private.refuse_if_held(p_user_id uuid, p_state text default 'raise_exception') returns void
language plpgsql stable set search_path = '' as $$
declare
  v_until constant timestamptz := (select held_until from private.recovery_holds where user_id = p_user_id);
begin
  if v_until > now() then
    raise 'account_on_hold' using errcode = p_state, detail = to_jsonb(v_until) #>> '{}';
  end if;
end;
$$;

-- Null for an account that is not held.
create function private.held_since(p_user_id uuid) returns timestamptz
language sql stable set search_path = '' as $$
  select held_since from private.recovery_holds where user_id = p_user_id and held_until > now();
$$;

-- The computed column `users.held_until`, of a row that the caller reads. Null for an account that is not held.
create function public.held_until(public.users) returns timestamptz
language sql stable security definer set search_path = '' as $$
  select held_until from private.recovery_holds where user_id = $1.user_id and held_until > now();
$$;

grant execute on function public.held_until(public.users) to authenticated;

-- Whoever took the account must not read its past. What is older than this stays hidden from the caller.
create function private.my_past_ends() returns timestamptz
language sql stable security definer set search_path = '' as $$
  select coalesce(private.held_since((select auth.uid())), '-infinity');
$$;

grant execute on function private.my_past_ends to authenticated;

-- The column says when a row was made, and is never null. Without one, the whole table is hidden. The coalesce keeps the
-- planner from taking the policy and a page's own bound for a narrow range, for which it would read a whole history and
-- sort it.
create procedure private.hide_past_when_held(p_table regclass, p_column text default 'created_at')
language plpgsql set search_path = '' as $$
begin
  execute format(
    'create policy "A held account hides its past" on %s as restrictive for all to authenticated
     using (coalesce(%s >= (select private.my_past_ends()), false))',
    p_table, coalesce(quote_ident(p_column), quote_literal('-infinity')));
end;
$$;
