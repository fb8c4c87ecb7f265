-- Arrangements that leave a number with its holder: an offer for it, an heir, a loan, a right of use.

create function private.request_number(
  p_user_id uuid, p_number text, p_offer numeric, p_message text, p_address text
) returns void
language plpgsql set search_path = '' as $$
declare
  v_holder_id uuid;
  v_status text;
  v_price constant numeric := trim_scale(round(p_offer, 2));
begin
  perform private.lock_spender(p_user_id);
  perform private.check_number_trader(p_user_id);
  select holder_user_id, status into v_holder_id, v_status from public.number_marketplace
  where zumi_number = p_number and status <> 'QUARANTINED' for share;

  if v_holder_id is null then
    raise 'no_holder';
  elsif v_holder_id = p_user_id then
    raise 'own_listing';
  end if;
  perform private.refuse_if_blocked(p_user_id, v_holder_id);
  -- Which of these it is, is the holder's affair.
  if v_status in ('FROZEN', 'COLLATERAL', 'PROCESSING')
    or exists (select from public.users where p_number in (zumi_number, benefit_zumi_number))
  then
    raise 'holder_cannot_sell';
  elsif exists (
    select from public.number_purchase_requests
    where requester_id = p_user_id and zumi_number = p_number and expires_at > now()
      and proposed_price_usd = v_price
  ) then
    raise 'request_already_open';
  elsif (
    select count(*) >= 10 from public.number_purchase_requests
    where requester_id = p_user_id and created_at > now() - interval '1 day'
  ) then
    raise 'too_many_requests';
  end if;
  if p_message is null then
    perform private.count_strangers(p_user_id, array[v_holder_id], p_address);
  else
    insert into public.chat_messages (conversation_id, sender_id, content_type, content)
    values (private.find_or_create_direct_chat(p_user_id, v_holder_id, p_address), p_user_id, 'text', p_message);
  end if;

  -- Another price takes the place of the last one, which was perhaps mistyped.
  update public.number_purchase_requests set expires_at = now()
  where requester_id = p_user_id and zumi_number = p_number and expires_at > now();
  insert into public.number_purchase_requests (zumi_number, requester_id, holder_id, proposed_price_usd, message)
  values (p_number, p_user_id, v_holder_id, p_offer, p_message);

  -- Without the asker's own words: the line speaks with My AI's voice.
  perform private.tell_as_my_ai(
    v_holder_id,
    format('💌 Zumi:%s offers $%s for your Zumi:%s (valid for 7 days)', zumi_number, v_price, p_number),
    format('💌 Zumi:%s 出价 $%s 求购你的 Zumi:%s（7 天内有效）', zumi_number, v_price, p_number),
    private.page_button('Write to them', '联系对方', '/home/messages/chat/new?to=' || zumi_number))
  from public.users where user_id = p_user_id;
end;
$$;

create function private.other_party(p_user_id uuid, p_number text) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_id constant uuid := (select user_id from public.users where zumi_number = p_number and account_status <> 'system');
begin
  if v_id is null then
    raise 'user_not_found';
  elsif v_id = p_user_id then
    raise 'not_another_user';
  end if;
  perform private.refuse_if_blocked(p_user_id, v_id);
  perform private.count_strangers(p_user_id, array[v_id]);
  return v_id;
end;
$$;

create function private.name_number_heir(p_user_id uuid, p_number text, p_heir_number text, p_trigger_mode text)
returns void
language sql set search_path = '' as $$
  select private.lock_free_number(p_user_id, p_number);

  insert into public.number_heirs (zumi_number, holder_id, heir_id, trigger_mode)
  values (p_number, p_user_id, private.other_party(p_user_id, p_heir_number), p_trigger_mode)
  on conflict (zumi_number) do update
  set heir_id = excluded.heir_id, trigger_mode = excluded.trigger_mode, created_at = now();
$$;

create function private.subgrant_number(
  p_user_id uuid, p_number text, p_grantee_number text, p_scopes text[], p_days integer
) returns void
language sql set search_path = '' as $$
  select private.lock_free_number(p_user_id, p_number);

  insert into public.number_subgrants (zumi_number, holder_id, grantee_id, scopes, expires_at)
  values (
    p_number, p_user_id, private.other_party(p_user_id, p_grantee_number), p_scopes,
    now() + make_interval(days => p_days))
  on conflict (zumi_number, grantee_id) do update
  set scopes = excluded.scopes, expires_at = excluded.expires_at, created_at = now();
$$;

-- Not the last price, which a holder raises by selling to a second account.
create function private.lowest_price_paid(p_number text) returns numeric
language sql stable set search_path = '' as $$
  select coalesce(min(coalesce(price_usd, 0)), 0) from public.number_ownership_history
  where zumi_number = p_number and created_at >= (
    select max(created_at) from public.number_ownership_history
    where zumi_number = p_number and transaction_type in ('first_hand', 'platform_sale', 'auction'));
$$;

create type private.loan_terms as (valuation_usd numeric, max_loan_usd numeric, apr numeric);

-- Loans are never repaid, and the buyer's referrers get a third of the platform's price: to lend more than half of what
-- was paid would make money out of nothing.
create function private.quote_number_loan(p_user_id uuid, p_number text) returns private.loan_terms
language sql set search_path = '' as $$
  select private.lock_spare_number(p_user_id, p_number);
  select price, trunc(price / 2, 2), 12::numeric from private.lowest_price_paid(p_number) as price;
$$;

create function private.borrow_against_number(p_key text, p_user_id uuid, p_number text, p_amount numeric)
returns void
language plpgsql set search_path = '' as $$
declare
  v_deed record;
  v_terms private.loan_terms;
  v_loan public.number_loans;
begin
  perform private.lock_spender(p_user_id);
  v_deed := private.begin_deed(p_user_id, p_key, format('loan of %s on %s', round(p_amount, 2), p_number));
  if v_deed.repeated then
    return;
  end if;

  v_terms := private.quote_number_loan(p_user_id, p_number);
  if p_amount > v_terms.max_loan_usd then
    raise 'loan_too_large';
  end if;

  insert into public.number_loans (zumi_number, borrower_id, loan_amount_usd, valuation_usd, apr)
  values (p_number, p_user_id, p_amount, v_terms.valuation_usd, v_terms.apr)
  returning * into v_loan;
  update public.number_marketplace set status = 'COLLATERAL', price = null where zumi_number = p_number;
  perform private.post_money(
    'deed:' || v_deed.id,
    array[
      private.usd_leg(null, 'exchange', -v_loan.loan_amount_usd, 'number_loan'),
      private.usd_leg(p_user_id, 'main', v_loan.loan_amount_usd, 'number_loan')],
    ('number_loans', v_loan.id, null)
  );
end;
$$;
