-- An account that was just recovered by quiz changes nothing and sees nothing of its past, in any table.

-- The tables that it reads whole all the same, and the columns that it may write there.
create table private.open_while_held (
  table_id regclass primary key,
  written_columns text[]
);

alter table private.open_while_held enable row level security;

insert into private.open_while_held values
  -- What the app notes by itself: the device, crashes, who watches a broadcast, and which notices were read.
  ('public.device_tokens', '{*}'),
  ('public.mobile_diagnostics', '{*}'),
  ('public.live_room_viewers', '{*}'),
  ('public.user_announcement_states', '{*}'),
  -- Translations of the interface, which all users share and the translator vouches for.
  ('public.runtime_translations', '{*}'),
  -- How often the caller did something, and what became of it.
  ('private.rate_limits', '{*}'),
  ('private.deeds', '{*}'),
  -- Its earlier chats are closed (`0309_messaging_held_accounts.sql`).
  ('public.chat_members', '{last_read_at}'),
  ('public.user_profiles', '{language, nav_always_visible}');

-- What the account is now: who it is, what it has, and how it is set.
insert into private.open_while_held (table_id) values
  ('public.users'),
  ('private.user_phones'),
  ('public.chat_conversations'),
  ('public.user_wallets'),
  ('public.quon_wallets'),
  ('public.ai_execution_wallets'),
  ('public.points_accounts'),
  ('public.ai_contracts'),
  ('public.ai_authorizations'),
  ('public.user_agreement_acceptances'),
  ('public.my_ai_avatars'),
  ('public.organization_members'),
  ('public.admin_secondary_passwords'),
  ('public.user_external_accounts'),
  ('public.user_preferences'),
  ('public.user_email_preferences'),
  ('public.user_email_delegate_rules'),
  -- What others see too.
  ('public.legal_agreements'),
  ('public.mall_products'),
  ('public.number_marketplace'),
  ('public.pageant_contestants'),
  ('public.platform_announcements'),
  -- Parts of a row that hides by itself.
  ('public.mall_order_items'),
  ('public.microfilm_shots'),
  ('public.ppt_slides');

-- Where another column than `created_at` says when a row was made.
call private.hide_past_when_held('public.kyc_documents', 'uploaded_at');
call private.hide_past_when_held('public.act_participants', 'joined_at');
call private.hide_past_when_held('public.email_messages', 'received_at');
call private.hide_past_when_held('public.email_health_metrics', 'week_start');

-- Neither its past calls nor one that rings: it could not be answered. To the caller it rings unanswered.
call private.hide_past_when_held('public.active_calls', null);

-- A part of `private.guard_table`.
create procedure private.hide_past_by_default(p_table regclass)
language plpgsql set search_path = '' as $$
declare
  v_column constant text := (
    select attname from pg_attribute where attrelid = p_table and attname = 'created_at' and attnotnull
  );
begin
  if exists (select from private.open_while_held where table_id = p_table) then
    execute format('drop policy if exists "A held account hides its past" on %s', p_table);
  elsif not exists (
    select from pg_policy
    where polrelid = p_table and (
      polname = 'A held account hides its past'
      -- Everybody reads it.
      or polpermissive and polcmd in ('r', '*') and pg_get_expr(polqual, polrelid) = 'true'
        and polroles && array[0::oid, 'authenticated'::regrole]
    )
  ) then
    call private.hide_past_when_held(p_table, v_column);
  end if;
end;
$$;
