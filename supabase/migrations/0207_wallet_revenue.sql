-- How a payment is divided: first by its business's rule, then the ecosystem's share by the profit ratios.

insert into public.admin_config (key, value_num, description_en, description_cn, category, value_type, min_value, max_value)
select *, 'profit', 'number', 0, 1 from (values
  ('profit.tax_reserve_ratio', 0.10, 'Tax reserve, set aside before the other shares', '税务储备，先于其他份额预留'),
  ('profit.b_circle', 0.30, 'Share of the payer''s referrer', 'B 第一商圈份额'),
  ('profit.c_circle', 0.08, 'Share of the referrer''s referrer', 'C 第二商圈份额'),
  ('profit.cv_lottery', 0.10, 'Share of the CV lottery', 'CV 抽奖份额'),
  ('profit.vip_pool', 0.09, 'Share of the VIP pool', 'VIP 池份额'),
  ('profit.major_contribution', 0.04, 'Share for major contributions', '重大贡献份额'),
  ('profit.charity', 0.02, 'Share of the three charity pools together', '三个慈善池的合计份额'),
  ('profit.platform_maintenance', 0.02, 'Share for platform maintenance', '平台维护份额'),
  ('profit.national_division', 0.01, 'Share of the country division''s owner', '国家分部份额'),
  ('profit.asset_pool', 0.34, 'Share of the asset pool', '资产池份额')
) as ratios;

-- Each business inserts its own rule.
create table public.business_revenue_splits (
  business_key text primary key,
  -- Recipient key to ratio, such as {"creator": 0.6}.
  split_config jsonb not null default '{}' check (jsonb_typeof(split_config) = 'object')
    check (length(split_config::text) <= 4000),
  -- The keys under which the business names a recipient. Without one, that party would be paid nothing.
  paid_keys text[] not null default '{}',
  ecosystem_ratio numeric not null check (ecosystem_ratio between 0 and 1),
  description text check (length(description) <= 1000),
  active boolean not null default true,
  updated_at timestamptz not null default now()
);

create function private.check_split_rule() returns trigger
language plpgsql set search_path = '' as $$
begin
  if (
    select min(ratio::numeric) < 0 or abs(coalesce(sum(ratio::numeric), 0) + new.ecosystem_ratio - 1) >= 0.0001
    from jsonb_each(new.split_config) as shares (recipient, ratio)
  ) then
    raise check_violation using message = 'The ratios of a rule must not be negative and must add up to 1';
  elsif not new.split_config ?& new.paid_keys then
    raise 'paid_key_missing';
  end if;
  return new;
end;
$$;

create trigger check_ratios before insert or update on public.business_revenue_splits
  for each row execute function private.check_split_rule();

create trigger touch_updated_at before update on public.business_revenue_splits
  for each row execute function private.touch_updated_at();

alter table public.business_revenue_splits enable row level security;

grant select on public.business_revenue_splits to anon, authenticated;
grant update (split_config, ecosystem_ratio, description, active, updated_at)
  on public.business_revenue_splits to authenticated;

create policy "Everyone reads the rules" on public.business_revenue_splits
  for select to anon, authenticated using (true);

create policy "Platform administrators change a rule" on public.business_revenue_splits
  for update to authenticated using ((select private.administers_module('profit_split')));

-- The user's referrer, then that one's referrer.
create function private.referrers_of(p_user_id uuid) returns uuid[]
language sql stable set search_path = '' as $$
  select array[member.referrer_id, referrer.referrer_id]
  from private.user_referrers member left join private.user_referrers referrer on referrer.user_id = member.referrer_id
  where member.user_id = p_user_id;
$$;

-- Replaced along with the table of country divisions, which is created later.
create function private.division_owner(p_country_code text) returns uuid
language sql stable set search_path = '' as $$
  select null::uuid;
$$;

-- Amounts are rounded down, and a receiver may be missing.
create function private.ecosystem_shares(p_payer_id uuid, p_amount numeric, p_country_code text)
returns table (receiver_id uuid, amount numeric)
language sql stable set search_path = '' as $$
  with tax (amount) as (
    select trunc(p_amount * least(greatest(private.setting_number('profit.tax_reserve_ratio', 0), 0), 1), 4)
  ), ratios as (
    select receiver_ids, greatest(private.setting_number(key, 0), 0) as ratio
    from (values
      ('profit.b_circle', array[(private.referrers_of(p_payer_id))[1]]),
      ('profit.c_circle', array[(private.referrers_of(p_payer_id))[2]]),
      ('profit.cv_lottery', array[private.pool_id('cv_lottery')]),
      ('profit.vip_pool', array[private.pool_id('vip')]),
      ('profit.major_contribution', array[private.pool_id('major_contribution')]),
      ('profit.charity', array[
        private.pool_id('charity_green'), private.pool_id('charity_peace'), private.pool_id('charity_general')]),
      ('profit.platform_maintenance', array[private.pool_id('maintenance')]),
      ('profit.national_division', array[private.division_owner(p_country_code)]),
      ('profit.asset_pool', array[private.pool_id('asset')])
    ) as receivers (key, receiver_ids)
  )
  select private.pool_id('tax'), tax.amount from tax
  union all
  -- A ratio can also be changed by itself, so they need not add up to 1.
  select
    unnest(receiver_ids),
    trunc((p_amount - tax.amount) * ratio / (cardinality(receiver_ids) * (select sum(ratio) from ratios)), 4)
  from ratios, tax where ratio > 0;
$$;

-- The credits of a payment, one per receiver, which add up to exactly the gross amount.
-- `p_recipients` names the user behind each key of the rule, such as {"creator": "<user id>"}.
create function private.revenue_legs(
  p_payer_id uuid, p_business_key text, p_gross numeric, p_recipients jsonb, p_country_code text
) returns private.money_leg[]
language plpgsql stable set search_path = '' as $$
declare
  v_rule public.business_revenue_splits;
  v_whole numeric;
begin
  if (p_gross > 0 and p_gross < 'infinity') is not true then
    raise 'invalid_amount';
  end if;
  select * into v_rule from public.business_revenue_splits where business_key = p_business_key and active;
  if not found then
    raise 'no_split_rule';
  end if;

  -- A rule may miss 1 by a hair, which must not make its shares exceed the payment.
  select coalesce(sum(value::numeric), 0) + v_rule.ecosystem_ratio into v_whole from jsonb_each(v_rule.split_config);

  return array(
    with shares (receiver_id, amount) as (
      select (p_recipients ->> key)::uuid, trunc(p_gross * value::numeric / v_whole, 4)
      from jsonb_each(v_rule.split_config)
      union all
      select * from private.ecosystem_shares(
        p_payer_id, trunc(p_gross * v_rule.ecosystem_ratio / v_whole, 4), p_country_code)
    ), payments as (
      select * from shares where receiver_id is not null
      union all
      select private.pool_id('asset'), p_gross - sum(amount) from shares where receiver_id is not null
    )
    select private.quon_leg(receiver_id, 'main', sum(amount), case
      when receiver_id = any (private.referrers_of(p_payer_id))
        -- A rule's recipient may be missing, such as a pageant's organizer.
        and not exists (select from jsonb_each_text(p_recipients) where value = receiver_id::text)
      then 'referral_share' else 'revenue_share'
    end)
    from payments group by receiver_id having sum(amount) <> 0
  );
end;
$$;

-- What the rule gives one recipient. The posting's credit may hold more: whoever sells to a person whom they have
-- invited also earns as that person's referrer.
create function private.share_by_rule(p_business_key text, p_recipient text, p_gross numeric) returns numeric
language sql stable set search_path = '' as $$
  select trunc(p_gross * coalesce((split_config ->> p_recipient)::numeric, 0) / (
    select ecosystem_ratio + sum(value::numeric) from jsonb_each(split_config)), 4)
  from public.business_revenue_splits where business_key = p_business_key;
$$;

-- Takes a payment from the payer's main wallet and divides it, in one posting whose id it gives. The rule stays as it is
-- until the commit, so that the business can record the share that was paid.
create function private.split_revenue(
  p_payer_id uuid,
  p_business_key text,
  p_gross numeric,
  p_recipients jsonb,
  p_country_code text,
  p_key text,
  p_ref_table text default null,
  p_ref_id uuid default null
) returns uuid
language sql set search_path = '' as $$
  select from public.business_revenue_splits where business_key = p_business_key for share;
  select private.post_money(
    p_key,
    private.quon_leg(p_payer_id, 'main', -p_gross, 'purchase')
      || private.revenue_legs(p_payer_id, p_business_key, p_gross, p_recipients, p_country_code),
    -- The public pools show this note to everyone.
    (p_ref_table, p_ref_id, p_business_key)
  );
$$;
