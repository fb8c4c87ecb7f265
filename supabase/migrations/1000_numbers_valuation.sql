-- What a number is worth. It follows from the digits, the tiers and the `valuation.*` settings alone.

create table public.number_tiers (
  tier_level integer primary key check (tier_level between 1 and 9),
  name_cn text not null check (length(name_cn) <= 50),
  name_en text not null check (length(name_en) <= 50),
  base_price_usd numeric(12, 2) not null check (base_price_usd between 0 and 100000000),
  required_kyc_level text not null check (required_kyc_level in ('none', 'basic', 'full', 'enhanced')),
  auction_only boolean not null,
  -- Whether paying in Quon earns the discount.
  supports_quon boolean not null default true
);

alter table public.number_tiers enable row level security;

grant select on public.number_tiers to anon, authenticated;

create policy "Everyone reads the tiers" on public.number_tiers for select to anon, authenticated using (true);

insert into public.number_tiers values
  (1, '普通', 'Standard', 10, 'none', false),
  (2, '吉利', 'Lucky', 30, 'none', false),
  (3, '优选', 'Select', 80, 'basic', false),
  (4, '精品', 'Premium', 200, 'basic', false),
  (5, '稀有', 'Rare', 600, 'full', false),
  (6, '珍藏', 'Collector', 2000, 'full', false),
  (7, '尊贵', 'Prestige', 8000, 'enhanced', true),
  (8, '传奇', 'Legendary', 30000, 'enhanced', true),
  (9, '至尊', 'Supreme', 100000, 'enhanced', true);

insert into public.admin_config (key, value_num, description_en, description_cn, category, value_type, min_value, max_value)
select *, 'valuation', 'number', 0, 1 from (values
  ('valuation.weight.pattern', 0.40, 'Weight of a repeated or running ending', '尾号豹子、顺子的权重'),
  ('valuation.weight.culture', 0.20, 'Weight of lucky digits and sequences', '吉祥数字与序列的权重'),
  ('valuation.weight.rarity', 0.15, 'Weight of having few different digits', '数字种类稀少的权重'),
  ('valuation.weight.memorability', 0.15, 'Weight of equal neighbouring digits', '相邻数字相同（易记）的权重'),
  ('valuation.weight.symmetry', 0.10, 'Weight of a mirrored ending', '尾号对称的权重')
) as weights;

insert into public.admin_config (key, value_num, description_en, description_cn, category, value_type, max_value, unit)
select 'valuation.tier.multiplier.' || tier_level, 1, 'Price factor of tier L' || tier_level,
  'L' || tier_level || ' 级价格倍数', 'valuation', 'number', 1000, '×'
from public.number_tiers;

insert into public.admin_config (key, category, value_type, value_json, description_en, description_cn)
values (
  'valuation.culture.coefficients', 'valuation', 'json',
  '{"digits": {"0": 0.5, "1": 0.5, "2": 0.5, "3": 0.4, "4": 0, "5": 0.5, "6": 0.9, "7": 0.4, "8": 1, "9": 0.8},
    "sequences": {"168": 0.3, "520": 0.3, "666": 0.3, "888": 0.4, "999": 0.3, "1314": 0.4}}',
  'Weights of the digits and of lucky sequences', '各数字与吉祥序列的权重'
);

-- Of each family only the longest pattern counts.
create function private.number_pattern_tags(p_number text) returns text[]
language sql immutable set search_path = '' as $$
  select array_remove(array[
    case
      when p_number ~ '(\d)\1{4}$' then 'tail5repeat'
      when p_number ~ '(\d)\1{3}$' then 'tail4repeat'
      when p_number ~ '(\d)\1{2}$' then 'tail3repeat'
      when p_number ~ '(\d)\1(\d)\2$' then 'aabb'
      when p_number ~ '(\d\d)\1$' then 'abab'
      when strpos('0123456789', right(p_number, 5)) > 0 then 'tail5seq'
      when strpos('9876543210', right(p_number, 5)) > 0 then 'tail5seqdesc'
      when strpos('0123456789', right(p_number, 4)) > 0 then 'tail4seq'
      when strpos('9876543210', right(p_number, 4)) > 0 then 'tail4seqdesc'
    end,
    case when p_number ~ '[689]{4}$' then 'lucky4' end,
    case when p_number ~ '(520|521|1314)$' then 'romantic' end
  ], null);
$$;

-- The operator edits the coefficients as free JSON, so whatever is not a weight is passed over.
create function private.number_luck(p_number text) returns numeric
language sql stable set search_path = '' as $$
  with weights as (
    select family, entry.key as digits, entry.value::numeric as weight
    from public.admin_config, unnest(array['digits', 'sequences']) as family,
      jsonb_each(case when jsonb_typeof(value_json -> family) = 'object' then value_json -> family end) as entry
    where admin_config.key = 'valuation.culture.coefficients' and jsonb_typeof(entry.value) = 'number'
  )
  select coalesce(sum(case family
    when 'digits' then weight * (6 - length(replace(right(p_number, 6), digits, ''))) / 6
    else weight * (strpos(p_number, digits) > 0)::integer
  end), 0) from weights;
$$;

-- From 0 to 100: the weighted mean of five measures, each from 0 to 1.
create function private.number_score(p_number text) returns integer
language plpgsql stable set search_path = '' as $$
declare
  v_digits constant text[] := string_to_array(p_number, null);
  v_ending constant integer := (
    select max(size) from generate_series(1, 8) as size, right(p_number, size) as ending
    where ending = repeat(right(p_number, 1), size)
      or (size >= 4 and (strpos('0123456789 9876543210', ending) > 0 or ending ~ '^((\d)\2)+$|^(\d\d)\3+$'))
  );
begin
  return (
    select coalesce(round(100 * sum(weight * least(greatest(measure, 0), 1)) / nullif(sum(weight), 0)), 0)
    from (values
      ('pattern', (v_ending - 1) / 7.0),
      ('culture', private.number_luck(p_number)),
      ('rarity', (select (8 - count(distinct digit)) / 7.0 from unnest(v_digits) as digit)),
      ('memorability', (select count(*) / 10.0 from generate_series(1, 10) as i where v_digits[i] = v_digits[i + 1])),
      ('symmetry', (select count(*) / 4.0 from generate_series(4, 7) as i where v_digits[i] = v_digits[15 - i]))
    ) as measures (name, measure),
      greatest(private.setting_number('valuation.weight.' || name, 0), 0) as weight
  );
end;
$$;

create type private.number_value as (score integer, tier integer, grade text, tags text[], price_usd numeric);

create function private.value_number(p_number text) returns private.number_value
language plpgsql stable set search_path = '' as $$
declare
  v_score constant integer := private.number_score(p_number);
  v_tier constant integer := 1 + width_bucket(v_score, array[30, 40, 50, 58, 66, 74, 82, 90]);
  v_base constant numeric := (select base_price_usd from public.number_tiers where tier_level = v_tier);
begin
  return (
    v_score,
    v_tier,
    case when v_tier >= 7 then 'S' when v_tier >= 5 then 'A' when v_tier >= 3 then 'B' else 'C' end,
    private.number_pattern_tags(p_number),
    round(v_base * private.setting_number('valuation.tier.multiplier.' || v_tier, 1) * (1 + v_score / 200.0))
  );
end;
$$;
