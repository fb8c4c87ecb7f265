-- Every number but the benefit number costs a fee for each calendar year that it begins with its holder. A bill is due
-- after 30 days, and 30 days later it freezes the number.

create function private.holding_fee_quon() returns numeric
language sql immutable set search_path = '' as $$
  select 5::numeric;
$$;

create function private.billing_year() returns integer
language sql stable set search_path = '' as $$
  select extract(year from now() at time zone 'UTC')::integer;
$$;

create function private.changed_hands_this_year(p_number text) returns boolean
language sql stable set search_path = '' as $$
  select exists (
    select from public.number_ownership_history
    where zumi_number = p_number and created_at >= date_trunc('year', now(), 'UTC')
  );
$$;

-- Does nothing where this year has been billed, an earlier year is still open, or the number changed hands this year.
create function private.bill_holding_fee(p_number text, p_user_id uuid) returns void
language sql set search_path = '' as $$
  insert into public.number_holding_fees (zumi_number, user_id, billing_year, fee_usd, due_at)
  select p_number, p_user_id, private.billing_year(),
    private.holding_fee_quon() / private.quon_per_usd(), now() + interval '30 days'
  where not private.changed_hands_this_year(p_number)
  on conflict do nothing;
$$;

create function private.collect_holding_fees() returns void
language plpgsql set search_path = '' as $$
declare
  v_button constant jsonb := private.page_button('My Zumi Numbers', '我的 Zumi 号', '/home/me/numbers');
  v_row public.number_marketplace;
  v_frozen public.number_marketplace[] := '{}';
  v_bill record;
begin
  -- A number that is being traded just now waits for the next run. So do the rest of very many, since a run has two minutes.
  for v_row in
    select listing.* from public.number_marketplace listing
    join public.users holder on holder.user_id = listing.holder_user_id
    left join public.number_holding_fees bill on bill.zumi_number = listing.zumi_number and bill.status <> 'paid'
    where listing.zumi_number is distinct from holder.benefit_zumi_number and listing.status <> 'QUARANTINED'
      and case bill.status
        when 'frozen' then false
        when 'overdue' then bill.due_at < now() - interval '30 days'
        else bill.due_at < now() or bill is null and not private.changed_hands_this_year(listing.zumi_number)
          and not exists (
            select from public.number_holding_fees paid
            where paid.zumi_number = listing.zumi_number and paid.user_id = listing.holder_user_id
              and paid.billing_year = private.billing_year()
          )
      end
    limit 10000
    for no key update of listing skip locked
  loop
    perform private.bill_holding_fee(v_row.zumi_number, v_row.holder_user_id);

    update public.number_holding_fees set status = 'overdue'
    where zumi_number = v_row.zumi_number and status in ('pending', 'notified') and due_at < now();

    update public.number_holding_fees set status = 'frozen'
    where zumi_number = v_row.zumi_number and status = 'overdue' and due_at < now() - interval '30 days';
    if found then
      update public.number_marketplace
      set holding_fee_frozen_at = now(), price = null, sale_type = null, listed_at = null,
          status = case when status in ('COLLATERAL', 'PROCESSING') then status else 'FROZEN' end
      where id = v_row.id;
      v_frozen := v_frozen || v_row;
    end if;
  end loop;

  -- Last, since their chats stay locked from then on.
  foreach v_row in array v_frozen loop
    perform private.tell_as_my_ai(
      v_row.holder_user_id,
      format('❄️ Your Zumi:%s is frozen, because its holding fee was not paid. Renew it for %s Quon under "My Zumi Numbers".',
             v_row.zumi_number, private.holding_fee_quon()),
      format('❄️ 你的 Zumi:%s 因未缴持有费已被冻结。请在「我的 Zumi 号」中支付 %s Quon 续费。',
             v_row.zumi_number, private.holding_fee_quon()),
      v_button);
  end loop;

  -- In January they are many, and the rest can wait for the next days.
  for v_bill in
    with notified as (
      update public.number_holding_fees set status = 'notified'
      -- Asked again of the row itself, which its holder may be paying just now.
      where status = 'pending'
        and id in (select id from public.number_holding_fees where status = 'pending' order by due_at limit 10000)
      returning *
    )
    select user_id, left(string_agg('Zumi:' || zumi_number, ', ' order by zumi_number), 9000) as numbers,
      to_char(min(due_at) at time zone 'UTC', 'YYYY-MM-DD') as due_on
    from notified group by user_id order by user_id
  loop
    perform private.tell_as_my_ai(
      v_bill.user_id,
      format('📅 The yearly holding fee (%s Quon a number) is due by %s for %s. Pay it under "My Zumi Numbers", '
             'or the number is frozen 30 days later.', private.holding_fee_quon(), v_bill.due_on, v_bill.numbers),
      format('📅 %3$s 的年度持有费（每个号码 %1$s Quon）请于 %2$s 前在「我的 Zumi 号」中缴纳，逾期 30 天号码将被冻结。',
             private.holding_fee_quon(), v_bill.due_on, v_bill.numbers),
      v_button);
  end loop;
end;
$$;

insert into private.jobs (name, at_time, function_name)
values ('collect-holding-fees', '02:00', 'private.collect_holding_fees');

create function private.owed_holding_fee(p_number text) returns numeric
language sql stable set search_path = '' as $$
  select coalesce(sum(fee_usd), 0) from public.number_holding_fees where zumi_number = p_number and status <> 'paid';
$$;

-- Whoever pays an earlier year's bill pays for the present one. False if nothing is owed.
create function private.close_holding_fee(p_number text) returns boolean
language plpgsql set search_path = '' as $$
begin
  update public.number_holding_fees set status = 'paid', paid_at = now(), billing_year = private.billing_year()
  where zumi_number = p_number and status <> 'paid';
  return found;
end;
$$;

-- Gives the last day that is paid for.
create function private.renew_holding_fee(p_key text, p_user_id uuid, p_number text) returns text
language plpgsql set search_path = '' as $$
declare
  v_deed record;
  v_row public.number_marketplace;
begin
  perform private.lock_spender(p_user_id);
  v_deed := private.begin_deed(p_user_id, p_key, 'holding fee of ' || p_number);
  if not v_deed.repeated then
    v_row := private.lock_own_number(p_user_id, p_number);
    if not private.close_holding_fee(p_number) then
      raise 'no_fee_due';
    end if;

    perform private.pay_platform_in_quon('deed:' || v_deed.id, p_user_id, private.holding_fee_quon(), v_row.id);
    update public.number_marketplace
    set holding_fee_frozen_at = null, status = case status when 'FROZEN' then 'OWNED' else status end
    where id = v_row.id;
  end if;

  return (
    select max(billing_year) || '-12-31' from public.number_holding_fees
    where zumi_number = p_number and user_id = p_user_id and status = 'paid'
  );
end;
$$;
