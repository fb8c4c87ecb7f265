-- Recovery without e-mail: a quiz about the account, and the token that a pass earns.

create table private.recovery_quizzes (
  session_hash text primary key,
  -- Null for a made-up quiz, which nobody passes.
  user_id uuid references public.users on delete cascade,
  -- Question id to the digests of its accepted answers. They are salted with the session id, which
  -- only the quiz taker holds.
  answer_hashes jsonb not null,
  expires_at timestamptz not null default now() + interval '15 minutes'
);

create index on private.recovery_quizzes (user_id);

alter table private.recovery_quizzes enable row level security;

create table private.recovery_tokens (
  token_hash text primary key,
  user_id uuid not null references public.users on delete cascade,
  spent boolean not null default false,
  expires_at timestamptz not null default now() + interval '10 minutes'
);

create index on private.recovery_tokens (user_id);

alter table private.recovery_tokens enable row level security;

-- The line in the My AI chat also takes the place of its preview, which may quote the past.
create function private.hold_recovered_account(p_user_id uuid, p_gets_codes boolean default true) returns void
language plpgsql set search_path = '' as $$
begin
  insert into private.recovery_holds (user_id, held_until)
  values (p_user_id, now() + private.setting_number('account.recovery.hold_hours', 72) * interval '1 hour')
  -- An operator may have closed the account for longer.
  on conflict (user_id) do update
  set held_since = excluded.held_since, held_until = greatest(recovery_holds.held_until, excluded.held_until);

  perform private.tell_as_my_ai(p_user_id,
    '🔒 The password was reset with the recovery questions. For now, the account can only be read, and what is older than that stays hidden.'
      || case when p_gets_codes then ' Signing in with a code or link that we send you opens everything at once.' else '' end,
    '🔒 密码已通过答题重置。账号暂时只能查看，重置之前的内容暂不显示。'
      || case when p_gets_codes then '使用我们发送的验证码或链接登录后即可立即恢复。' else '' end);
end;
$$;

-- Once the password is new, no earlier way into the account may stay open.
create function private.finish_recovery(p_user_id uuid, p_kept_session_id uuid default null) returns void
language sql set search_path = '' as $$
  delete from auth.sessions where user_id = p_user_id and id is distinct from p_kept_session_id;
  delete from public.admin_sessions where user_id = p_user_id;
  delete from private.recovery_quizzes where user_id = p_user_id;
  delete from private.recovery_tokens where user_id = p_user_id and not spent;
$$;

-- Whether the token has set this password already.
create function private.has_set_password(p_token_hash text, p_password text) returns boolean
language sql stable set search_path = '' as $$
  select exists (
    select from private.recovery_tokens join auth.users on id = user_id
    where token_hash = p_token_hash and spent and expires_at > now()
      and encrypted_password = extensions.crypt(p_password, nullif(encrypted_password, ''))
  );
$$;

create function private.purge_recoveries() returns void
language sql set search_path = '' as $$
  delete from private.recovery_quizzes where expires_at <= now();
  delete from private.recovery_tokens where expires_at <= now();
  delete from private.recovery_holds where held_until <= now();
$$;

insert into private.jobs (name, every, function_name)
values ('purge-recoveries', '1 hour', 'private.purge_recoveries');
