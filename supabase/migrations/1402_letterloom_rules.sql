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
language plpgsql security definer set search_path = '' as $$
begin
  if new.enabled and old.enabled is not true and private.has_stopped_my_ai(new.user_id) then
    raise 'my_ai_stopped';
  end if;
  new.enabled_at := case when new.enabled then coalesce(old.enabled_at, now()) end;
  return new;
end;
$$;

create trigger stamp_start before insert or update of enabled on public.user_email_delegate_rules
  for each row execute function private.stamp_delegate_start();

-- Whoever stops My AI also stops its answers. To have them again, they switch the delegate on again.
create function private.stop_delegate() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.user_email_delegate_rules set enabled = false where user_id = new.user_id and enabled;
  return null;
end;
$$;

create trigger stop_delegate after insert or update of killed_at on public.ai_execution_wallets
  for each row when (new.killed_at is not null) execute function private.stop_delegate();

-- Nor does the permission outlast the mailboxes for which it was given: the next one may be another's business.
create function private.stop_delegate_without_mailbox() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.user_email_delegate_rules set enabled = false
  where user_id = old.user_id and enabled and not exists (
    select from public.user_external_accounts where user_id = old.user_id and platform = 'gmail'
  );
  return null;
end;
$$;

create trigger stop_delegate after delete on public.user_external_accounts
  for each row when (old.platform = 'gmail') execute function private.stop_delegate_without_mailbox();

-- What the delegate must heed in answering a mail at this moment. No row if it may not answer: its owner has ended the
-- mailbox's binding, switched the delegate off, stopped My AI or sent an answer of their own, their account is held, or
-- the mail is older than the permission. Volatile, so that a statement which waited for a lock still hears the latest word.
create function private.delegate_terms(p_message_id uuid)
returns table (forbidden_keywords text[], blacklist_contacts text[], own_addresses text[], cap_usd float8)
language sql volatile set search_path = '' as $$
  select rules.forbidden_keywords, rules.blacklist_contacts,
    array(
      select account_email from public.user_external_accounts
      where user_id = mail.user_id and account_email is not null
    ),
    greatest(usd_balance - frozen_usd, 0) * wallet_threshold_pct / 100
  from public.email_messages mail
  join public.user_email_delegate_rules rules on rules.user_id = mail.user_id
  left join public.user_wallets wallet on wallet.user_id = mail.user_id
  where mail.id = p_message_id and enabled
    and received_at >= greatest(enabled_at, private.bound_since(thread_id))
    and private.bound_since(thread_id) is not null
    and not exists (
      select from private.email_drafts draft
      where draft.thread_id = mail.thread_id and draft.gmail_message_id = mail.gmail_message_id
        and sending_at is not null
    )
    and private.held_since(mail.user_id) is null
    and not private.has_stopped_my_ai(mail.user_id);
$$;
