-- Terms that a user accepts before an action. A new version enters by migration and is switched on
-- by an administrator.

create table public.legal_agreements (
  id uuid primary key default gen_random_uuid(),
  agreement_key text not null,
  version text not null,
  language text not null,
  title text not null,
  content text not null,
  key_points text[] not null default '{}',
  effective_date date not null,
  enabled boolean not null default false,
  created_at timestamptz not null default now(),
  unique (agreement_key, version, language)
);

alter table public.legal_agreements enable row level security;

grant select on public.legal_agreements to anon, authenticated;

create policy "Everyone reads enabled agreements" on public.legal_agreements
  for select to anon, authenticated using (enabled);

create policy "Platform administrators read every version" on public.legal_agreements
  for select to authenticated using ((select private.administers_module('*')));

create table public.user_agreement_acceptances (
  user_id uuid not null references public.users on delete cascade,
  agreement_key text not null,
  version text not null,
  -- The text that the user read. The acceptance holds for every language.
  language text not null,
  accepted_at timestamptz not null default now(),
  primary key (user_id, agreement_key, version)
);

alter table public.user_agreement_acceptances enable row level security;

grant select on public.user_agreement_acceptances to authenticated;

create policy "Owners and platform administrators read an acceptance" on public.user_agreement_acceptances
  for select to authenticated
  using (user_id = (select auth.uid()) or (select private.administers_module('*')));

-- The version in force, in the language asked for or else another; no row when there is none.
create function private.agreement_in_force(p_key text, p_language text) returns setof public.legal_agreements
language sql stable set search_path = '' as $$
  select * from public.legal_agreements
  where agreement_key = p_key and enabled and effective_date <= (now() at time zone 'UTC')::date
  order by
    max(effective_date) over (partition by version) desc, version desc,
    language = p_language desc, language = split_part(p_language, '-', 1) desc, language = 'en' desc, language
  limit 1;
$$;

create function private.needs_acceptance(p_user_id uuid, p_key text) returns boolean
language sql stable set search_path = '' as $$
  select exists (
    select from private.agreement_in_force(p_key, 'en') agreement
    where not exists (
      select from public.user_agreement_acceptances
      where user_id = p_user_id and agreement_key = p_key and version = agreement.version
    )
  );
$$;
