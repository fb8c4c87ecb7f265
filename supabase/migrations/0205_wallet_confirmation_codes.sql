-- A transfer or red packet that waits for its sender to type a code back. A user has at most one.

create table private.pending_transfers (
  user_id uuid primary key references public.users on delete cascade,
  code_digest bytea not null,
  kind text not null check (kind in ('transfer', 'redpacket')),
  to_user_id uuid not null references public.users on delete cascade,
  amount numeric(20, 4) not null,
  message text,
  expires_at timestamptz not null
);

create index on private.pending_transfers (to_user_id);

alter table private.pending_transfers enable row level security;

create function private.confirmation_code_digest(p_user_id uuid, p_code text) returns bytea
language sql stable set search_path = '' as $$
  select sha256(convert_to(p_user_id || ':' || p_code, 'utf8'));
$$;

-- Gives the time until which the code holds.
create function private.prepare_transfer(
  p_user_id uuid, p_code text, p_kind text, p_to_zumi_number text, p_amount numeric, p_message text
) returns timestamptz
language plpgsql set search_path = '' as $$
declare
  v_to uuid := (select user_id from public.users where zumi_number = p_to_zumi_number);
  v_expires_at timestamptz := now() + interval '5 minutes';
begin
  perform private.lock_spender(p_user_id);
  perform private.check_transfer(p_user_id, v_to, p_amount);

  delete from private.pending_transfers where user_id = p_user_id;
  insert into private.pending_transfers (user_id, code_digest, kind, to_user_id, amount, message, expires_at)
  values (p_user_id, private.confirmation_code_digest(p_user_id, p_code), p_kind, v_to, p_amount, p_message, v_expires_at);
  return v_expires_at;
end;
$$;

-- Gives the id of the `wallet_transfers` row; for a repeated key, the first one's, although its code is
-- used up. A refusal leaves the code as it was.
create function private.confirm_transfer(p_key text, p_user_id uuid, p_code text) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_pending private.pending_transfers;
  v_earlier_id uuid;
begin
  perform private.lock_spender(p_user_id);

  delete from private.pending_transfers
  where user_id = p_user_id and code_digest = private.confirmation_code_digest(p_user_id, p_code)
  returning * into v_pending;

  select id into v_earlier_id from private.deeds where user_id = p_user_id and key = p_key and status = 'done';
  if v_pending.user_id is null then
    if v_earlier_id is null then
      raise 'invalid_code';
    end if;
    return v_earlier_id;
  elsif v_pending.expires_at <= now() and v_earlier_id is null then
    raise 'code_expired';
  end if;

  -- With a fresh code, this also tells a repeat from another order under the same key.
  return private.send_quon(
    p_key, v_pending.kind, p_user_id, v_pending.to_user_id, v_pending.amount, v_pending.message
  );
end;
$$;
