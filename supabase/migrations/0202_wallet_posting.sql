-- The one way in which money moves. A refusal is an exception whose message is its code.
--
-- Transactions cannot deadlock as long as they lock in this order: `lock_spender`, their deed, their
-- business row, users' accounts, the system's accounts. `post_money` does the last two; a transaction that
-- posts more than once first calls `lock_accounts_of` with every user it will touch.

-- One side of a posting: a positive amount credits the account, a negative one debits it.
create type private.money_leg as (owner_id uuid, purpose text, currency text, amount numeric, kind text);

-- The business row behind a posting. Every user who has a leg in it reads the note.
create type private.money_reference as (ref_table text, ref_id uuid, note text);

create function private.quon_leg(p_owner_id uuid, p_purpose text, p_amount numeric, p_kind text)
returns private.money_leg
language sql immutable set search_path = '' as $$
  select p_owner_id, p_purpose, 'Quon', p_amount, p_kind;
$$;

-- Makes a user's checks against a limit take turns, so that two cannot both use what is left of it.
create function private.lock_spender(p_user_id uuid) returns void
language sql set search_path = '' as $$
  select pg_advisory_xact_lock(hashtextextended('spender:' || p_user_id, 0));
$$;

-- All of a user's accounts are locked together, since they share mirrors and one sequence of times.
create function private.lock_accounts_of(p_owner_ids uuid[]) returns void
language plpgsql set search_path = '' as $$
begin
  perform from private.money_accounts where owner_id = any (p_owner_ids) order by id for no key update;
end;
$$;

-- A step of `post_money`, which holds the locks.
create function private.book_leg(p_posting_id uuid, p_leg private.money_leg) returns void
language plpgsql set search_path = '' as $$
declare
  v_account private.money_accounts;
  v_time timestamptz;
begin
  select * into v_account from private.money_accounts
  where (owner_id = p_leg.owner_id or (owner_id is null and p_leg.owner_id is null))
    and purpose = p_leg.purpose and currency = p_leg.currency;
  if not found then
    raise 'account_not_found';
  end if;

  -- The only ways out of a frozen wallet. Its deposit is settled, or a frozen leader would block an auction. Its owner
  -- can still stop My AI, which only brings money home, and what a returned payment had bought is taken back.
  if p_leg.amount < 0
    and p_leg.kind not in ('deposit_release', 'deposit_forfeit', 'kill_drain', 'business_settlement', 'quon_refund')
  then
    perform private.refuse_if_frozen(p_leg.owner_id);
  end if;
  if v_account.balance + p_leg.amount < 0 and v_account.purpose not in ('exchange', 'outside') then
    raise 'insufficient_balance';
  end if;

  -- Histories page by time alone, so no two entries of a user share one, whatever the clock does.
  select greatest(clock_timestamp(), max(last_entry_at) + interval '1 microsecond') into v_time
  from private.money_accounts where owner_id = p_leg.owner_id or id = v_account.id;

  update private.money_accounts
  set balance = balance + p_leg.amount,
      total_in = total_in + greatest(p_leg.amount, 0),
      entry_count = entry_count + 1,
      last_entry_at = v_time
  where id = v_account.id;

  insert into private.money_entries (posting_id, account_id, amount, balance_after, kind, created_at)
  values (p_posting_id, v_account.id, p_leg.amount, v_account.balance + p_leg.amount, p_leg.kind, v_time);
end;
$$;

-- Gives the posting's id; for a repeated key, the first one's. A key begins with the name of its business;
-- that of a user's own payment is "deed:" and the deed's id.
create function private.post_money(p_key text, p_legs private.money_leg[], p_reference private.money_reference)
returns uuid
language plpgsql set search_path = '' as $$
declare
  v_digest bytea;
  v_posting private.money_postings;
  v_leg private.money_leg;
begin
  perform private.require_live_session();
  if exists (
    select from unnest(p_legs)
    where (amount <> 0 and amount = round(amount, 4) and abs(amount) < 1e15) is not true
  ) then
    raise 'invalid_amount';
  end if;
  if coalesce(cardinality(p_legs), 0) = 0
    or exists (select from unnest(p_legs) group by currency having sum(amount) <> 0)
  then
    raise internal_error using message = 'unbalanced_posting';
  end if;

  select sha256(convert_to(string_agg(line, ' ' order by line collate "C"), 'utf8')) into v_digest
  from (select (owner_id, purpose, currency, round(amount, 4), kind)::text from unnest(p_legs)) as legs (line);

  perform private.lock_accounts_of(array(select owner_id from unnest(p_legs)));
  perform from private.money_accounts
  where owner_id is null and (purpose, currency) in (select purpose, currency from unnest(p_legs))
  order by id for no key update;

  insert into private.money_postings (idempotency_key, legs_digest, ref_table, ref_id, note)
  values (p_key, v_digest, p_reference.ref_table, p_reference.ref_id, p_reference.note)
  on conflict (idempotency_key) do nothing
  returning * into v_posting;

  if not found then
    select * into strict v_posting from private.money_postings where idempotency_key = p_key;
    if v_posting.legs_digest <> v_digest then
      raise 'idempotency_key_reused';
    end if;
    return v_posting.id;
  end if;

  -- An account on hold may only bring money home, from its other wallets to its main one. What was settled
  -- before stands: a hold is easily had, and would put off the end of an auction for as long as its winner likes, or an
  -- operator who takes back what a returned payment had bought.
  perform private.refuse_if_held(owner_id) from unnest(p_legs)
  where kind not in ('auction_payment', 'deposit_forfeit', 'quon_refund', 'business_settlement')
  group by owner_id, currency
  having sum(amount) < 0 or sum(amount) filter (where purpose = 'main') < 0;

  -- Debits first: nobody pays with what the same posting is about to give them.
  for v_leg in select * from unnest(p_legs) order by amount loop
    perform private.book_leg(v_posting.id, v_leg);
  end loop;

  perform private.mirror_posting(v_posting);
  return v_posting.id;
end;
$$;
