-- A user's own rules: which mails become cards in their My AI chat, and which the delegate may answer.

create table public.user_email_preferences (
  user_id uuid primary key references public.users on delete cascade,
  daily_limit integer not null default 20 check (daily_limit between 0 and 100),
  active_hours_start time(0) not null default '08:00',
  active_hours_end time(0) not null default '22:00',
  priority_threshold text not null default 'informational'
    check (priority_threshold in ('need_action', 'informational', 'low')),
  weekend_mode boolean not null default false,
  type_filters text[] not null default '{business,privacy,emotional}'
    check (type_filters <@ '{business,privacy,emotional,notification}')
    check (length(type_filters::text) <= 100)
);

create table public.user_email_delegate_rules (
  user_id uuid primary key references public.users on delete cascade,
  enabled boolean not null default false,
  -- The delegate answers no mail from before it was switched on.
  enabled_at timestamptz,
  wallet_threshold_pct integer not null default 50
    check (wallet_threshold_pct between 0 and 100 and wallet_threshold_pct % 5 = 0),
  forbidden_keywords text[] not null default '{合同,法律,医疗,健康,contract,legal,medical,health}'
    check (length(forbidden_keywords::text) <= 10000),
  whitelist_contacts text[] not null default '{}' check (length(whitelist_contacts::text) <= 50000),
  blacklist_contacts text[] not null default '{}' check (length(blacklist_contacts::text) <= 50000)
);

alter table public.user_email_preferences enable row level security;
call private.limit_inserts('public.user_email_preferences', 20, '1 day');
alter table public.user_email_delegate_rules enable row level security;
call private.limit_inserts('public.user_email_delegate_rules', 20, '1 day');

grant select, insert, update on public.user_email_preferences to authenticated;
grant select,
  insert (user_id, enabled, wallet_threshold_pct, forbidden_keywords, whitelist_contacts, blacklist_contacts),
  update (user_id, enabled, wallet_threshold_pct, forbidden_keywords, whitelist_contacts, blacklist_contacts)
  on public.user_email_delegate_rules to authenticated;

create policy "Owners keep their push rules" on public.user_email_preferences
  for all to authenticated using (user_id = (select auth.uid()));
create policy "Owners keep their delegate's rules" on public.user_email_delegate_rules
  for all to authenticated using (user_id = (select auth.uid()));

create function private.stamp_delegate_start() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.enabled_at := case when new.enabled then coalesce(old.enabled_at, now()) end;
  return new;
end;
$$;

create trigger stamp_start before insert or update of enabled on public.user_email_delegate_rules
  for each row execute function private.stamp_delegate_start();
