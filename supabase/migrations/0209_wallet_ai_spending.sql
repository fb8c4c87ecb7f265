-- The only wallet that My AI spends from. Whatever changes a user's contract, grant, pause or kill
-- first calls `lock_spender`, as these functions do, so that no charge slips past it.

insert into public.admin_config (key, category, value_type, value_json, unit, description_en, description_cn)
values ('myai.topup.quick_amounts', 'myai', 'json', '[10, 50, 100, 200]', 'Quon',
        'Amounts offered for topping up the AI wallet', 'AI 钱包充值的快捷金额');

create table public.ai_wallet_charges (
  id uuid primary key,
  user_id uuid not null references public.users,
  authorization_id uuid not null references public.ai_authorizations,
  amount numeric(20, 4) not null check (amount > 0),
  intent_code text not null,
  task_id text,
  -- Kept current by whatever runs the task.
  task_status text,
  posting_id uuid not null unique references private.money_postings,
  created_at timestamptz not null default now()
);

create index on public.ai_wallet_charges (user_id, created_at);
create index on public.ai_wallet_charges (authorization_id);

alter table public.ai_wallet_charges enable row level security;

grant select on public.ai_wallet_charges to authenticated;

create policy "Users read what their assistant spent" on public.ai_wallet_charges
  for select to authenticated using (user_id = (select auth.uid()));

-- Whether the user has told My AI to act for them no more.
create function private.has_stopped_my_ai(p_user_id uuid) returns boolean
language sql stable set search_path = '' as $$
  select exists (select from public.ai_execution_wallets where user_id = p_user_id and killed_at is not null);
$$;

create function private.check_ai_wallet_open(p_user_id uuid) returns void
language plpgsql set search_path = '' as $$
begin
  if private.has_stopped_my_ai(p_user_id) then
    raise 'ai_wallet_killed';
  elsif not private.has_signed_contract(p_user_id) then
    raise 'contract_required';
  end if;
end;
$$;

create function private.top_up_ai_wallet(p_key text, p_user_id uuid, p_amount numeric, p_note text) returns void
language plpgsql set search_path = '' as $$
declare
  v_deed record;
begin
  if (p_amount >= 1 and p_amount = trunc(p_amount)) is not true then
    raise 'whole_amount_required';
  end if;
  perform private.lock_spender(p_user_id);
  v_deed := private.begin_deed(p_user_id, p_key, 'AI wallet top-up of ' || trim_scale(p_amount));
  if v_deed.repeated then
    return;
  end if;
  perform private.check_ai_wallet_open(p_user_id);

  perform private.post_money(
    'deed:' || v_deed.id,
    array[
      private.quon_leg(p_user_id, 'main', -p_amount, 'transfer_to_ai'),
      private.quon_leg(p_user_id, 'ai', p_amount, 'transfer_in')],
    ('ai_execution_wallets', p_user_id, p_note)
  );
end;
$$;

-- Pays for an intent of the app `p_app_id` and divides the amount as `split_revenue` does.
-- Gives the posting's id; for a repeated key, the first one's.
create function private.charge_ai_wallet(
  p_key text,
  p_user_id uuid,
  p_amount numeric,
  p_intent_code text,
  p_app_id text,
  p_business_key text,
  p_recipients jsonb default '{}',
  p_task_id text default null
) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_id uuid := gen_random_uuid();
  v_earlier public.ai_wallet_charges;
  v_grant public.ai_authorizations;
  v_day_total numeric;
  v_month_total numeric;
  v_posting_id uuid;
begin
  perform private.lock_spender(p_user_id);

  -- Before the caps, which the first call may have used up.
  select charge.* into v_earlier
  from public.ai_wallet_charges charge
  join private.money_postings posting on posting.id = charge.posting_id
  where posting.idempotency_key = p_key;
  if found then
    if (v_earlier.user_id, v_earlier.amount, v_earlier.intent_code) is distinct from (p_user_id, p_amount, p_intent_code) then
      raise 'idempotency_key_reused';
    end if;
    return v_earlier.posting_id;
  end if;

  perform private.check_ai_wallet_open(p_user_id);

  select * into v_grant from public.ai_authorizations
  where user_id = p_user_id and revoked_at is null and (expires_at is null or expires_at > now());

  select
    p_amount + coalesce(sum(amount) filter (where created_at >= date_trunc('day', now(), 'UTC')), 0),
    p_amount + coalesce(sum(amount), 0)
  into v_day_total, v_month_total
  from public.ai_wallet_charges where user_id = p_user_id and created_at >= date_trunc('month', now(), 'UTC');

  if exists (select from public.ai_execution_wallets where user_id = p_user_id and paused) then
    raise 'ai_wallet_paused';
  elsif v_grant.id is null then
    raise 'authorization_required';
  elsif not v_grant.scope_apps && array['*', p_app_id] then
    raise 'app_not_authorized';
  elsif p_amount > v_grant.per_call_cap_quon then
    raise 'per_call_cap_exceeded';
  elsif v_day_total > v_grant.daily_cap_quon then
    raise 'daily_cap_exceeded';
  elsif v_month_total > v_grant.monthly_cap_quon then
    raise 'monthly_cap_exceeded';
  end if;

  v_posting_id := private.post_money(
    p_key,
    private.quon_leg(p_user_id, 'ai', -p_amount, 'charge_intent') || private.revenue_legs(
      p_user_id, p_business_key, p_amount, p_recipients,
      (select country_code from public.users where user_id = p_user_id)),
    ('ai_wallet_charges', v_id, p_business_key)
  );
  insert into public.ai_wallet_charges (id, user_id, authorization_id, amount, intent_code, task_id, posting_id)
  values (v_id, p_user_id, v_grant.id, p_amount, p_intent_code, p_task_id, v_posting_id);

  update public.ai_execution_wallets set daily_used = v_day_total, monthly_used = v_month_total
  where user_id = p_user_id;
  return v_posting_id;
end;
$$;

-- Returns everything to the main wallet and gives the amount. To stop My AI, set `killed_at` in the same transaction.
create function private.drain_ai_wallet(p_user_id uuid) returns numeric
language plpgsql set search_path = '' as $$
declare
  v_amount numeric;
begin
  perform private.lock_spender(p_user_id);
  v_amount := coalesce(private.quon_balance(p_user_id, 'ai'), 0);

  if v_amount > 0 then
    perform private.post_money(
      'ai-drain:' || gen_random_uuid(),
      array[
        private.quon_leg(p_user_id, 'ai', -v_amount, 'kill_drain'),
        private.quon_leg(p_user_id, 'main', v_amount, 'ai_kill_refund')],
      ('ai_execution_wallets', p_user_id, null)
    );
  end if;
  return v_amount;
end;
$$;
