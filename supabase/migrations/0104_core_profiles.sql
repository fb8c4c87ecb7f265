-- How a user appears to others, and their preferences.

create table public.user_profiles (
  user_id uuid primary key references public.users on delete cascade,

  -- Written by the owner.
  display_name text check (length(display_name) <= 100),
  -- The address of a picture, or 'template:' and the id of a built-in avatar.
  avatar_url text check (length(avatar_url) <= 2000),
  -- No default: an empty language tells the client to store the device's.
  language text check (length(language) <= 16),
  region_code text check (length(region_code) <= 16),
  gender text check (length(gender) <= 32),
  nav_always_visible boolean not null default false,
  interest_primary text check (length(interest_primary) <= 100),
  webauthn_credential jsonb check (jsonb_typeof(webauthn_credential) = 'object')
    check (length(webauthn_credential::text) <= 8000),

  -- Written by the platform.
  vip_level text not null default 'none' check (vip_level in (
    'none', 'qualified', 'cv', 'v', 'v1', 'v2', 'v3',
    'pseudo_cv', 'pseudo_v', 'pseudo_v1', 'pseudo_v2', 'pseudo_v3'
  )),
  demotion_warning_since timestamptz,
  demotion_warning_target text,
  is_enterprise_account boolean not null default false,
  referral_count integer not null default 0 check (referral_count >= 0),
  voice_id text,

  -- Mirrored from `users`. Nullable because an upsert's row is checked before its conflict is found.
  zumi_number text,
  kyc_status text
);

-- Whoever is called or looked for by their number is found here.
create index on public.user_profiles (zumi_number);

alter table public.user_profiles enable row level security;
call private.limit_inserts('public.user_profiles', 20, '1 day');

-- An upsert also updates the key it sends; the policies keep that key the caller's own.
grant
  select,
  insert (user_id, display_name, avatar_url, language, region_code, gender,
          nav_always_visible, interest_primary, webauthn_credential),
  update (user_id, display_name, avatar_url, language, region_code, gender,
          nav_always_visible, interest_primary, webauthn_credential)
on public.user_profiles to authenticated;

create policy "Owners and platform administrators read a profile" on public.user_profiles
  for select to authenticated
  using (user_id = (select auth.uid()) or (select private.administers_module('users', 'finance', 'profit_split', 'shops', 'vip_nominations')));

create policy "Users upsert their own profile" on public.user_profiles
  for insert to authenticated with check (user_id = (select auth.uid()));

create policy "Users update their own profile" on public.user_profiles
  for update to authenticated using (user_id = (select auth.uid()));

-- The device keeps its own copy of the address, and the day of a binding is mostly that of a sign-up or a
-- sign-in, which the recovery quiz asks for.
create function private.drop_credential_secrets() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.webauthn_credential := new.webauthn_credential - '{userEmail,createdAt}'::text[];
  return new;
end;
$$;

create trigger drop_credential_secrets
  before insert or update of webauthn_credential on public.user_profiles
  for each row when (new.webauthn_credential ?| '{userEmail,createdAt}')
  execute function private.drop_credential_secrets();

-- Whoever went by a name under which the platform speaks could ask people for their codes and money. "My Al" too, or
-- "Му АІ" in Cyrillic letters, but not "Mya L."
create function private.is_platform_name(p_name text) returns boolean
language sql immutable set search_path = '' as $$
  select btrim(regexp_replace(
    translate(lower(normalize(p_name, nfkc)), 'аеһікмнорсѕтуӏαεζηικμνορτυ', 'aehikmhopcstylaezhikmnopty'),
    '[^[:alnum:]]+', ' ', 'g'
  )) ~ any (array[
    '^(my ?a[il1]|my a i|我的 ?ai|zumi)$',
    '\mzumi ?(chat|official|support|customer|service|team|admin|security|safety|account|verification|feedback|help|ai)\M',
    '\mzumi ?(官方|客服|团队|團隊|安全|管理|反馈|反饋|系统|系統|小?助|账[号户]|帳[號戶]|验证|驗證)',
    '(\m(official|support)|官方|客服) ?zumi'
  ]);
$$;

grant execute on function private.is_platform_name to authenticated;

-- Everybody who is written to reads a name, and presses it to block its bearer. So it is one line that shows something and
-- leaves the text beside it in order.
create function private.tidy_name() returns trigger
language plpgsql set search_path = '' as $$
declare
  -- Signs that are drawn as nothing, some of which belong into a name: in Persian, in Hindi and in emoji.
  v_unseen constant text :=
    '[\s\u00ad\u034f\u061c\u115f\u1160\u17b4\u17b5\u180b-\u180f\u200b-\u200f\u2060-\u206f\u2800\u3164\ufe00-\ufe0f\ufeff\uffa0]';
begin
  new.display_name := btrim(
    regexp_replace(regexp_replace(new.display_name, '[\u202a-\u202e\u2066-\u2069]', '', 'g'), '\s+', ' ', 'g'));
  if regexp_replace(new.display_name, v_unseen, '', 'g') = '' then
    new.display_name := null;
  -- Operators, who write as another role, may give such a name to an account of theirs.
  elsif current_user = 'authenticated' and private.is_platform_name(new.display_name) then
    raise 'reserved_name';
  end if;
  return new;
end;
$$;

create trigger tidy_name before insert or update of display_name on public.user_profiles
  for each row when (new.display_name <> '') execute function private.tidy_name();

-- A name within what My AI says: in quotes, and without marks that would end them, it is not taken for My AI's own words.
create function private.quoted_name(p_name text) returns text
language sql immutable set search_path = '' as $$
  select '“' || translate(nullif(p_name, ''), '“”"*`', '') || '”';
$$;

create function private.mirror_account_to_profile() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.user_profiles
  set zumi_number = new.zumi_number, kyc_status = new.kyc_status
  where user_id = new.user_id;
  return null;
end;
$$;

create trigger mirror_to_profile after update of zumi_number, kyc_status on public.users
  for each row execute function private.mirror_account_to_profile();

-- For a column that names a user by their Zumi number: a number that was swapped away is sold to someone else.
-- create trigger renumber_host after update of zumi_number on public.users
--   for each row execute function private.renumber('public.act_sessions', 'host_zumi_number', 'host_id');
create function private.renumber() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  execute format('update %s set %I = $1 where %I = $2', tg_argv[0], tg_argv[1], tg_argv[2])
  using new.zumi_number, new.user_id;
  return null;
end;
$$;

-- What others may learn of a person. What shows them to somebody joins `private.seen_people`, which minds blocks; this one
-- only finds people.
create view private.people as
select
  profile.user_id, profile.zumi_number, profile.display_name, profile.avatar_url,
  profile.vip_level, account.kyc_status, account.kyc_level, account.account_status
from public.user_profiles as profile left join public.users as account on account.user_id = profile.user_id;

grant select (user_id, zumi_number, account_status) on private.people to authenticated;
