-- The outside parties that the platform works with.

create table public.external_partners (
  id uuid primary key default gen_random_uuid(),
  partner_user_id uuid not null references public.users on delete cascade,
  -- The 0088 segment is the platform's own.
  partner_zumi_number text not null check (length(partner_zumi_number) = 11)
    check (partner_zumi_number ~ '^[0-9]+$' and partner_zumi_number not like '0088%'),
  partner_type text not null check (partner_type in ('individual', 'institutional')),
  partner_display_name text not null check (btrim(partner_display_name) <> '')
    check (length(partner_display_name) <= 100),
  role text not null check (role in (
    'contest_owner', 'prize_provider', 'sponsor', 'organiser', 'api_partner', 'service_provider', 'other'
  )),
  organization_id uuid references public.organizations on delete set null,
  business_keys text[] not null default '{}' check (length(business_keys::text) <= 4000),
  contact_email text check (length(contact_email) <= 320),
  contact_phone text check (length(contact_phone) <= 40),
  notes text check (length(notes) <= 2000),
  active boolean not null default true,
  created_at timestamptz not null default now()
);

create index on public.external_partners (partner_user_id);
create index on public.external_partners (organization_id);

alter table public.external_partners enable row level security;
call private.limit_inserts('public.external_partners', 200, '1 hour');

create trigger insert_once before insert on public.external_partners
  for each row when (current_user = 'authenticated') execute function private.insert_once();

grant
  select, delete,
  insert (id, partner_user_id, partner_zumi_number, partner_type, partner_display_name, role, organization_id,
          business_keys, contact_email, contact_phone, notes),
  update (role, organization_id, business_keys, contact_email, contact_phone, notes, active)
on public.external_partners to authenticated;

create policy "Platform administrators keep the partners" on public.external_partners
  for all to authenticated using ((select private.administers_module('*')));

-- An operator goes by this number, and a number that was swapped away is sold to someone else.
create trigger renumber_partner after update of zumi_number on public.users
  for each row execute function private.renumber('public.external_partners', 'partner_zumi_number', 'partner_user_id');
