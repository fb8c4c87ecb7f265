-- Whose a limit is: the keys by which `private.count_within` counts a call, each with its limit. A person is counted by
-- their id. Whatever is to be counted by a network address takes its keys from here.

-- The network address of whoever sent the request; null where there is no gateway.
create function private.caller_address() returns text
language sql stable set search_path = '' as $$
  select substring(
    nullif(current_setting('request.headers', true), '')::jsonb
      ->> private.setting_text('gateway.client_address_header', 'x-forwarded-for')
    from '[^, ]+$');
$$;

-- Whoever has one IPv6 address can use all of its /64 network. Null for what is no address.
create function private.network_of(p_address text, p_ipv6_bits integer default 64, p_ipv4_bits integer default 32)
returns text
language sql immutable set search_path = '' as $$
  select network(set_masklen(address, case family(address) when 6 then p_ipv6_bits else p_ipv4_bits end))::text
  from regexp_replace(p_address, '^::ffff:(?=\d+\.)', '', 'i') as plain,
    lateral (select case when pg_input_is_valid(plain, 'inet') then plain::inet end) as caller (address);
$$;

-- A home, or a free tunnel, may have 65,536 IPv6 networks: a /48.
create function private.home_of(p_address text) returns text
language sql immutable set search_path = '' as $$
  select coalesce(private.network_of(p_address, 48), 'local');
$$;

-- What all do together who share a network. On IPv6 a home has a few times as much, however many networks it uses. No
-- limit without a gateway, where everybody would be one network.
create function private.network_limits(p_name text, p_address text, p_most numeric, p_home numeric default null)
returns jsonb
language sql immutable set search_path = '' as $$
  -- An IPv4 address is both, and the last of equal keys stays.
  select coalesce(jsonb_object_agg(p_name || ':' || network, most order by most desc), '{}')
  from (values
    (private.network_of(p_address), p_most), (private.network_of(p_address, 48), coalesce(p_home, 5 * p_most))
  ) as counted (network, most)
  where network is not null;
$$;

-- What one caller does. Accounts are free, so the users of a network also share a limit: an office of 20 each have
-- theirs. Its visitors cannot be told apart, and together have as much.
create function private.caller_limits(
  p_name text, p_user_id uuid, p_address text, p_each numeric, p_visitors numeric default null
) returns jsonb
language sql immutable set search_path = '' as $$
  select case
    when p_user_id is not null then jsonb_build_object(p_name || ':' || p_user_id, p_each)
      || private.network_limits(p_name || ':users', p_address, 20 * p_each)
    when private.network_of(p_address) is null then jsonb_build_object(p_name || ':visitors', most)
    else private.network_limits(p_name || ':visitors', p_address, most)
  end
  from coalesce(p_visitors, 20 * p_each) as most;
$$;

-- For counters that anyone may raise: who is one of those who raise them.
create function private.caller_key() returns text
language sql stable set search_path = '' as $$
  select coalesce(auth.uid()::text, private.home_of(private.caller_address()));
$$;

-- Whether a caller has used up one of the limits, without counting a call.
create function private.is_used_up(p_limits jsonb) returns boolean
language sql stable set search_path = '' as $$
  select exists (
    select from private.rate_limits join jsonb_each_text(p_limits) as counted (key, most) using (key)
    where resets_at > now() and calls >= most::numeric
  );
$$;

-- What the accounts of a network do together that are younger than a day. An older user of the same mobile network
-- notices nothing. Where `p_is_first` tells whether this is among a newcomer's first, half is kept for those, so that no
-- neighbour leaves the next one nothing. Once that is used up, they take from the other half.
create function private.newcomers_limits(
  p_name text, p_user_id uuid, p_address text, p_most numeric, p_is_first boolean default null
) returns jsonb
language sql stable set search_path = '' as $$
  select coalesce((
    select case when p_is_first and not private.is_used_up(kept) then kept
      else private.network_limits(p_name || ':newcomers', p_address, most, 2 * most) end
    from auth.users,
      lateral (select case when p_is_first is null then p_most else p_most / 2 end) as share (most),
      lateral private.network_limits(p_name || ':newcomers-first', p_address, most, 2 * most) as kept
    where id = p_user_id and created_at > now() - interval '1 day'
  ), '{}');
$$;

-- For guesses at one secret, once strangers have used up its tries: one more for anybody who is not among those. A
-- guesser easily has neighbouring addresses, so all of them count as one.
create function private.last_try(p_name text, p_address text) returns jsonb
language sql immutable set search_path = '' as $$
  select jsonb_build_object(p_name || ':from:' || coalesce(private.network_of(p_address, 48, 24), 'local'), 1);
$$;
