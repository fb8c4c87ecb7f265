-- The platform's announcements, and what each user has done with them. No client writes an announcement.

create table public.platform_announcements (
  id uuid primary key default gen_random_uuid(),
  title text not null,
  body text not null default '',
  severity text not null default 'info' check (severity in ('info', 'warning', 'urgent', 'legal')),
  status text not null default 'draft' check (status in ('draft', 'live', 'revoked', 'expired')),
  -- The audience: any of `all`, `user_ids`, `country_codes` and `vip_min`. Empty selects nobody.
  target_filter jsonb not null default '{}' check (jsonb_typeof(target_filter) = 'object'),
  starts_at timestamptz,
  ends_at timestamptz,
  created_at timestamptz not null default now()
);

create index on public.platform_announcements (created_at desc);

-- The same test as the banner's `isTargeted`. A guest has no account, and so is in no audience.
create function private.is_in_audience(p_filter jsonb) returns boolean
language sql stable set search_path = '' as $$
  select exists (
    select
    from public.users
    join public.user_profiles using (user_id)
    cross join (values (
      array['none', 'qualified', 'cv', 'v', 'v1', 'v2', 'v3'],
      jsonb_typeof(p_filter -> 'country_codes') = 'array' and p_filter -> 'country_codes' <> '[]'
    )) rule (ladder, by_country)
    where user_id = (select auth.uid()) and case
      when p_filter -> 'all' = 'true' or p_filter -> 'user_ids' @> jsonb_build_array(user_id) then true
      when by_country and not p_filter -> 'country_codes' ? coalesce(country_code, '') then false
      when jsonb_typeof(p_filter -> 'vip_min') = 'string'
        then coalesce(array_position(ladder, vip_level), 1)
          >= coalesce(array_position(ladder, p_filter ->> 'vip_min'), 99)
      when by_country then true
      -- A notice for named users is for nobody else.
      else p_filter <> '{}' and jsonb_typeof(p_filter -> 'user_ids') is distinct from 'array'
    end
  );
$$;

grant execute on function private.is_in_audience to authenticated;

alter table public.platform_announcements enable row level security;

grant select on public.platform_announcements to authenticated;

create policy "Users read what was published for them, and platform administrators everything"
  on public.platform_announcements for select to authenticated
  using (
    (select private.administers_module('announcements'))
    or (
      status in ('live', 'expired') and (starts_at is null or starts_at <= now())
      and private.is_in_audience(target_filter)
    )
  );

create table public.user_announcement_states (
  user_id uuid not null references auth.users on delete cascade,
  announcement_id uuid not null references public.platform_announcements on delete cascade,
  read_at timestamptz,
  dismissed_at timestamptz,
  primary key (user_id, announcement_id)
);

create index on public.user_announcement_states (announcement_id);

alter table public.user_announcement_states enable row level security;
call private.limit_inserts('public.user_announcement_states', 2000, '1 hour');

grant select, insert, update on public.user_announcement_states to authenticated;

create policy "Users keep their own marks" on public.user_announcement_states
  for all to authenticated using (user_id = (select auth.uid()));
