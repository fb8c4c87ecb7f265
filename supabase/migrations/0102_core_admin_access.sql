-- Administrative power rests on two records: a role grant says what someone may administer, and an
-- admin session says that they have just proved who they are. No client writes either.

create table public.admin_roles (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  tier text not null check (tier in ('platform', 'enterprise')),
  -- Platform grants: the one module covered. Empty covers all.
  scope_module text,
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

create table public.admin_sessions (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  admin_tier text not null check (admin_tier in ('personal', 'enterprise', 'platform')),
  created_at timestamptz not null default now(),
  expires_at timestamptz not null,
  revoked_at timestamptz
);

create index on public.admin_sessions (user_id, expires_at);

alter table public.admin_sessions enable row level security;

grant select on public.admin_sessions to authenticated;

create policy "Users read their own admin sessions" on public.admin_sessions
  for select to authenticated using (user_id = (select auth.uid()));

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

-- Predicates for row rules, all about the caller. In a policy, wrap one whose arguments do not
-- depend on the row in (select ...), so that it runs once per statement.

create function private.has_admin_session() returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (
    select from public.admin_sessions
    where user_id = (select auth.uid()) and revoked_at is null and expires_at > now()
  );
$$;

-- An open session and a platform grant for any module.
create function private.administers_platform() returns boolean
language sql stable security definer set search_path = '' as $$
  select private.has_admin_session() and public.is_platform_admin((select auth.uid()));
$$;

-- An open session and a platform grant that covers the module.
create function private.administers_module(p_module text) returns boolean
language sql stable security definer set search_path = '' as $$
  select private.has_admin_session() and exists (
    select from public.admin_roles
    where user_id = (select auth.uid()) and tier = 'platform' and revoked_at is null
      and (
        coalesce(scope_module, '') in ('', p_module)
        or notes = private.setting_text('admin.owner_marker', null)
      )
  );
$$;

-- An open session and an enterprise grant for the account.
create function private.administers_enterprise(p_account_id uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select private.has_admin_session() and exists (
    select from public.admin_roles
    where user_id = (select auth.uid()) and tier = 'enterprise' and revoked_at is null
      and scope_id = p_account_id
  );
$$;

grant execute on function
  private.has_admin_session,
  private.administers_platform,
  private.administers_module,
  private.administers_enterprise
to authenticated;
