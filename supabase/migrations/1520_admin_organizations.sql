-- Organisations and their members. Only server functions write them.

create table public.organizations (
  id uuid primary key default gen_random_uuid(),
  org_name text not null check (length(org_name) between 1 and 50),
  country_code text not null check (country_code ~ '^[A-Z]{2}$'),
  owner_user_id uuid not null references public.users on delete cascade,
  kyc_passed_at timestamptz,
  created_at timestamptz not null default now(),
  deactivated_at timestamptz
);

create unique index one_active_organization on public.organizations (owner_user_id) where deactivated_at is null;
create index on public.organizations (owner_user_id);

create table public.organization_members (
  id uuid primary key default gen_random_uuid(),
  org_id uuid not null references public.organizations on delete cascade,
  user_id uuid not null references public.users on delete cascade,
  -- From a permission's key to a boolean; only true grants it.
  permissions jsonb not null default '{}' check (jsonb_typeof(permissions) = 'object'),
  added_at timestamptz not null default now(),
  unique (org_id, user_id)
);

create index on public.organization_members (user_id);

alter table public.organizations enable row level security;
alter table public.organization_members enable row level security;

grant select on public.organizations, public.organization_members to authenticated;

-- Asked by function, since two tables may not name each other in their rules.
create function private.my_memberships() returns setof uuid
language sql stable security definer set search_path = '' as $$
  select org_id from public.organization_members where user_id = (select auth.uid());
$$;

grant execute on function private.my_memberships to authenticated;

create policy "Owners, members and operators read an organisation" on public.organizations
  for select to authenticated
  using (
    owner_user_id = (select auth.uid())
    or id in (select private.my_memberships())
    or (select private.administers_module('*'))
  );

-- Tells a stranger who was given a link that it leads somewhere, and no more.
create function public.organization_exists(p_id uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (select from public.organizations where id = p_id);
$$;

grant execute on function public.organization_exists to authenticated;

create policy "Members read their own membership" on public.organization_members
  for select to authenticated using (user_id = (select auth.uid()));
create policy "Owners read their organisation's members" on public.organization_members
  for select to authenticated
  using (org_id in (select id from public.organizations where owner_user_id = (select auth.uid())));
