-- Machine translations of the interface's English texts, made once and shared by all users.
--
-- Clients fill the cache, because only they know which texts are interface and which are private
-- talk. So that nobody can rewrite everyone's interface, the "translate" function leaves a digest
-- of each result, and a row is accepted only if it matches one.

create table private.translation_digests (
  digest bytea primary key,
  created_at timestamptz not null default now()
);

alter table private.translation_digests enable row level security;

-- Hashed as a JSON array, so that no text can be shifted from one field into the next.
create function private.translation_digest(p_target_lang text, p_source_text text, p_translated_text text)
returns bytea
language sql stable set search_path = '' as $$
  select sha256(convert_to(jsonb_build_array(p_target_lang, p_source_text, p_translated_text)::text, 'utf8'));
$$;

create function private.vouch_for_translation(p_target_lang text, p_source_text text, p_translated_text text)
returns void
language sql set search_path = '' as $$
  insert into private.translation_digests (digest)
  values (private.translation_digest(p_target_lang, p_source_text, p_translated_text))
  on conflict (digest) do update set created_at = now();
$$;

create function private.is_vouched_translation(p_target_lang text, p_source_text text, p_translated_text text)
returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (
    select from private.translation_digests
    where digest = private.translation_digest(p_target_lang, p_source_text, p_translated_text)
  );
$$;

grant execute on function private.is_vouched_translation to authenticated;

-- A client stores a result as soon as it has it, so an old digest serves nobody.
create function private.purge_translation_digests() returns void
language sql set search_path = '' as $$
  delete from private.translation_digests where created_at < now() - interval '1 hour';
$$;

insert into private.jobs (name, every, function_name)
values ('purge-translation-digests', '1 hour', 'private.purge_translation_digests');

create table public.runtime_translations (
  source_lang text not null check (source_lang = 'en'),
  target_lang text not null check (length(target_lang) <= 16),
  source_text text not null check (length(source_text) <= 2000),
  translated_text text not null check (length(translated_text) <= 8000),
  created_at timestamptz not null default now(),
  primary key (source_lang, target_lang, source_text)
);

alter table public.runtime_translations enable row level security;

grant select on public.runtime_translations to anon, authenticated;
grant
  insert (source_lang, target_lang, source_text, translated_text),
  update (source_lang, target_lang, source_text, translated_text)
on public.runtime_translations to authenticated;

create policy "Everyone reads cached translations" on public.runtime_translations
  for select to anon, authenticated using (true);

create policy "Users add what the translator said" on public.runtime_translations
  for insert to authenticated
  with check (private.is_vouched_translation(target_lang, source_text, translated_text));

create policy "Users replace a row by what the translator said" on public.runtime_translations
  for update to authenticated
  using (true)
  with check (private.is_vouched_translation(target_lang, source_text, translated_text));

-- An upsert needs the grant on the key, but turning one text's row into another's would evict it.
create trigger guard_key before update on public.runtime_translations
  for each row when ((old.target_lang, old.source_text) <> (new.target_lang, new.source_text))
  execute function private.refuse_write('A cached translation keeps its language and source text');

-- Several screens' worth of characters a day, for a user who is the first to read a language.
create function private.limit_shared_translations() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_length constant integer := length(new.source_text) + length(new.translated_text);
begin
  if private.count_call('shared-translations:' || auth.uid(), '1 day', v_length) > 50000 then
    raise 'rate_limited';
  end if;
  return new;
end;
$$;

create trigger limit_shared_translations after insert or update on public.runtime_translations
  for each row when (auth.uid() is not null)
  execute function private.limit_shared_translations();

create index on public.runtime_translations (target_lang, created_at);

-- A function, because it takes the texts in the request's body: a filter would have them in the address, which is
-- bounded, and where quotation marks and commas break the list.
create function public.find_translations(p_target_lang text, p_source_texts text[])
returns table (source_text text, translated_text text)
language sql stable set search_path = '' as $$
  select source_text, translated_text
  from public.runtime_translations
  where source_lang = 'en' and target_lang = p_target_lang and source_text = any (p_source_texts);
$$;

grant execute on function public.find_translations to anon, authenticated;

-- What a client downloads at the start; it asks for any other text when it needs it. The oldest rows
-- come first, so that nobody can push them out.
create function public.starting_translations(p_target_lang text)
returns table (source_text text, translated_text text)
language sql stable set search_path = '' as $$
  select source_text, translated_text
  from (
    select *, sum(octet_length(source_text) + octet_length(translated_text)) over by_age as bytes_so_far
    from public.runtime_translations where target_lang = p_target_lang
    window by_age as (order by created_at rows unbounded preceding)
    order by created_at limit 1000
  ) as oldest
  where bytes_so_far <= 200000;
$$;

grant execute on function public.starting_translations to anon, authenticated;

-- What a group, a feed's readers or anyone else had translated lately, so that it is paid for once and not by each reader.
-- Texts may be private: a row is found by a digest of the text, and sealed with the text itself.
create table private.shared_translations (
  digest text primary key,
  -- Null while the first reader's request is under way.
  sealed text,
  asked_at timestamptz not null default now()
);

create index on private.shared_translations (asked_at);

alter table private.shared_translations enable row level security;

-- Either gives the translation or has the caller ask for it, or neither, while another reader does.
create function private.find_shared_translation(p_digest text, out sealed text, out is_callers boolean)
language plpgsql set search_path = '' as $$
begin
  insert into private.shared_translations as known (digest) values (p_digest)
  on conflict (digest) do update set asked_at = now()
    where known.sealed is null and known.asked_at < now() - interval '20 seconds';
  is_callers := found;
  select known.sealed into sealed from private.shared_translations as known where digest = p_digest;
end;
$$;

create function private.purge_shared_translations() returns void
language sql set search_path = '' as $$
  delete from private.shared_translations where asked_at < now() - interval '7 days';
$$;

insert into private.jobs (name, every, function_name)
values ('purge-shared-translations', '1 hour', 'private.purge_shared_translations');
