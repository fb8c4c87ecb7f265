-- The account behind each sign-in: its Zumi number and what the platform has verified about it.
-- A feature that needs one row per user creates it in an AFTER INSERT trigger on this table.
-- Only its owner and platform administrators read the row; what others learn of a person is `private.seen_people`.

create table public.users (
  user_id uuid primary key references auth.users on delete cascade,
  zumi_number text not null unique check (zumi_number ~ '^[0-9]{11}$'),
  benefit_zumi_number text check (benefit_zumi_number ~ '^[0-9]{11}$'),
  country_code text check (country_code ~ '^[A-Z]{2}$' and length(country_code) = 2),
  phone_verified boolean not null default false,
  kyc_status text not null default 'unverified' check (length(kyc_status) <= 32),
  kyc_level smallint not null default 0,
  kyc_video_done boolean not null default false,
  kyc_address_done boolean not null default false,
  kyc_assets_done boolean not null default false,
  kyc_interview_done boolean not null default false,
  voice_id text,
  voice_cloned_at timestamptz,
  numbers_held_count integer not null default 0 check (numbers_held_count >= 0),
  account_status text not null default 'pending_verification'
);

create index on public.users (benefit_zumi_number);

alter table public.users enable row level security;

grant select, update (country_code) on public.users to authenticated;

create policy "Owners and platform administrators read an account" on public.users
  for select to authenticated
  using (user_id = (select auth.uid()) or (select private.administers_module('users', 'finance', 'profit_split', 'shops', 'vip_nominations')));

create policy "Owners update their account" on public.users
  for update to authenticated using (user_id = (select auth.uid()));

-- A row stands only for a number that was proved.
create table private.user_phones (
  user_id uuid primary key references public.users on delete cascade,
  phone text not null unique
);

alter table private.user_phones enable row level security;

grant select on private.user_phones to authenticated, service_role;

create policy "Owners and platform administrators read a phone number" on private.user_phones
  for select to authenticated
  using (user_id = (select auth.uid()) or (select private.administers_module('users')));

-- The computed column `users.phone`: null, in a filter too, where the rule above hides the number.
create function public.phone(public.users) returns text
language sql stable set search_path = '' as $$
  select phone from private.user_phones where user_id = $1.user_id;
$$;

grant execute on function public.phone(public.users) to authenticated;

-- Who invited whom. A row enters the member into the circles.
create table private.user_referrers (
  user_id uuid primary key references public.users on delete cascade,
  referrer_id uuid not null references public.users on delete cascade check (referrer_id <> user_id)
);

create index on private.user_referrers (referrer_id);

alter table private.user_referrers enable row level security;

-- For the server function that has checked the code sent to the number.
create function private.record_verified_phone(p_user_id uuid, p_phone text) returns void
language sql set search_path = '' as $$
  insert into private.user_phones (user_id, phone) values (p_user_id, p_phone)
  on conflict (user_id) do update set phone = excluded.phone;

  update public.users set phone_verified = true where user_id = p_user_id;
$$;
