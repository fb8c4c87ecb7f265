-- Administrative power rests on two records: a role grant says what someone may administer, and an
-- admin session says that they have just proved who they are. No client writes either.

-- What a platform grant may cover. A thing belongs to the module of the console's tab that shows it; '*' is what only a
-- grant for every module covers. Each rule and procedure names one, so none can forget to ask.
create type public.admin_module as enum (
  '*', 'ads', 'contest', 'pricing', 'vip_pool', 'vip_nominations', 'users', 'shops', 'reports', 'content_moderation',
  'kill_switch', 'app_release', 'finance', 'wallet', 'announcements', 'apps_hub', 'profit_split'
);

create table public.admin_roles (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  tier text not null check (tier in ('platform', 'enterprise')),
  -- Platform grants: the one module covered. Empty covers all.
  scope_module public.admin_module,
  -- Enterprise grants: the enterprise account administered.
  scope_id uuid references auth.users on delete cascade,
  notes text,
  granted_at timestamptz not null default now(),
  granted_by uuid references auth.users on delete set null,
  revoked_at timestamptz
);

create index on public.admin_roles (user_id);
create index on public.admin_roles (scope_id);
create index on public.admin_roles (granted_by);

alter table public.admin_roles enable row level security;

grant select on public.admin_roles to authenticated;

create policy "Users read their own grants" on public.admin_roles
  for select to authenticated using (user_id = (select auth.uid()));

-- The secondary password opens it on one device, and it goes with that device's sign-in.
create table public.admin_sessions (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  session_id uuid not null references auth.sessions on delete cascade,
  admin_tier text not null check (admin_tier in ('personal', 'enterprise', 'platform')),
  created_at timestamptz not null default now(),
  expires_at timestamptz not null,
  revoked_at timestamptz
);

create index on public.admin_sessions (user_id);
create index on public.admin_sessions (session_id, expires_at);

alter table public.admin_sessions enable row level security;

grant select on public.admin_sessions to authenticated;

-- The sign-in behind the caller's token. Null without one.
create function private.my_session_id() returns uuid
language sql stable set search_path = '' as $$
  select (auth.jwt() ->> 'session_id')::uuid;
$$;

grant execute on function private.my_session_id to authenticated;

create policy "A device reads its own admin session" on public.admin_sessions
  for select to authenticated using (session_id = (select private.my_session_id()));

-- The marker is a label, not a secret: it counts only in a grant, and no client writes grants.
insert into public.admin_config (key, category, value_type, value_text, needs_dual_sig, description_en, description_cn)
values ('admin.owner_marker', 'account', 'text', 'PRIMARY_KEEPER_FIXEDROW', true,
        'The note that marks a platform grant as the owner''s', '标记平台所有者授权的备注');

-- Runs with the caller's rights, so a user learns the answer only about themselves.
create function public.is_platform_admin(_user_id uuid) returns boolean
language sql stable set search_path = '' as $$
  select exists (
    select from public.admin_roles
    where user_id = _user_id and tier = 'platform' and revoked_at is null
  );
$$;

grant execute on function public.is_platform_admin to authenticated;

create function private.has_admin_session(p_session_id uuid) returns boolean
language sql stable set search_path = '' as $$
  select exists (
    select from public.admin_sessions
    where session_id = p_session_id and revoked_at is null and expires_at > now()
  );
$$;

create function private.session_administers(p_session_id uuid, variadic p_modules public.admin_module[]) returns boolean
language sql stable set search_path = '' as $$
  select private.has_admin_session(p_session_id) and exists (
    select from auth.sessions join public.admin_roles as role using (user_id)
    where sessions.id = p_session_id and tier = 'platform' and revoked_at is null
      and (
        coalesce(scope_module, '*') = '*' or scope_module = any (p_modules)
        or notes = private.setting_text('admin.owner_marker', null)
      )
  );
$$;

-- Predicates for row rules, all about the caller. In a policy, wrap one whose arguments do not
-- depend on the row in (select ...), so that it runs once per statement.

-- An open session and a platform grant that covers one of the modules.
create function private.administers_module(variadic p_modules public.admin_module[]) returns boolean
language sql stable security definer set search_path = '' as $$
  select private.session_administers(private.my_session_id(), variadic p_modules);
$$;

-- An open session and an enterprise grant for the account.
create function private.administers_enterprise(p_account_id uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select private.has_admin_session(private.my_session_id()) and exists (
    select from public.admin_roles
    where user_id = (select auth.uid()) and tier = 'enterprise' and revoked_at is null
      and scope_id = p_account_id
  );
$$;

grant execute on function private.administers_module, private.administers_enterprise to authenticated;
