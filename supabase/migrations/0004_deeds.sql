-- What a user does once, although they ask twice: a payment, a vote, a report. The device makes a key for it and keeps
-- that until it knows the outcome, through a lost reply and a reload. A repeated key gets the first result.

create table private.deeds (
  user_id uuid not null references auth.users on delete cascade,
  key text not null check (length(key) between 1 and 200),
  -- For the row that the deed writes, so that a repeat can be answered with it.
  id uuid not null default gen_random_uuid() unique,
  -- Of what was asked for. It tells a repeat from another deed under the same key.
  terms_digest bytea,
  -- Only a deed of an outside service is seen under way (`_shared/onceOutside.ts`), which no transaction can hold.
  -- "dropped" is one under way that is no longer wanted, unless it was done.
  status text not null default 'done' check (status in ('under_way', 'dropped', 'done', 'given_up')),
  -- The first reply, where a server function did the deed.
  reply jsonb,
  started_at timestamptz not null default now(),
  primary key (user_id, key)
);

create index on private.deeds (started_at);

alter table private.deeds enable row level security;

-- Notes the deed in the transaction that does it, so call this before the checks that the first call may have changed
-- the answer to, and stop if it is repeated.
create function private.begin_deed(
  p_user_id uuid, p_key text, p_terms text, p_status text default 'done',
  out id uuid, out repeated boolean, out reply jsonb
)
language plpgsql set search_path = '' as $$
declare
  v_digest constant bytea := sha256(convert_to(p_terms, 'utf8'));
  v_deed private.deeds;
begin
  -- A call that is still under way under this key is waited for.
  insert into private.deeds (user_id, key, terms_digest, status) values (p_user_id, p_key, v_digest, p_status)
  on conflict (user_id, key) do nothing
  returning * into v_deed;
  repeated := not found;
  if repeated then
    select * into strict v_deed from private.deeds where user_id = p_user_id and key = p_key;
    if v_deed.status = 'given_up' then
      raise 'deed_given_up';
    elsif v_deed.terms_digest <> v_digest then
      raise 'idempotency_key_reused';
    end if;
  end if;
  id := v_deed.id;
  reply := v_deed.reply;
end;
$$;

-- For a table whose rows bring their key as their id. A repeat adds no row, and is answered like the first.
create function private.insert_once() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  return case when (private.begin_deed(auth.uid(), new.id::text, tg_table_name)).repeated then null else new end;
end;
$$;

-- What became of a deed whose reply was lost. One that has not been begun by now is given up for good, so that the
-- answer stays true when the lost request arrives late. Of one under way, a call with its key tells the end.
create function public.settle_deed(p_key text) returns text
language plpgsql security definer set search_path = '' as $$
begin
  if private.count_call('settle-deed:' || auth.uid(), '1 hour') > 300 then
    raise 'RATE_LIMITED';
  end if;
  insert into private.deeds (user_id, key, status) values (auth.uid(), p_key, 'given_up')
  on conflict (user_id, key) do update set status = 'dropped' where deeds.status = 'under_way';
  return (select status from private.deeds where user_id = auth.uid() and key = p_key);
end;
$$;

grant execute on function public.settle_deed to authenticated;

-- Devices keep an unanswered key for seven days (`src/core/deeds/keptDeeds.ts`).
create function private.purge_deeds() returns void
language sql set search_path = '' as $$
  delete from private.deeds where started_at < now() - interval '30 days'
$$;

insert into private.jobs (name, every, function_name) values ('purge-deeds', '1 day', 'private.purge_deeds');
