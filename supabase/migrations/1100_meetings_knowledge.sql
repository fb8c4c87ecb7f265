-- Texts that a user gives a meeting or a contestant to know, cut into chunks. Only server functions write.

create table public.act_knowledge_bases (
  id uuid primary key default gen_random_uuid(),
  owner_id uuid not null references public.users on delete cascade,
  created_at timestamptz not null default now()
);

create index on public.act_knowledge_bases (owner_id);

create table public.act_knowledge_items (
  id uuid primary key default gen_random_uuid(),
  knowledge_base_id uuid not null references public.act_knowledge_bases on delete cascade,
  -- The chunks of one text share their time, so this keeps their order.
  position integer not null,
  source text not null,
  content_text text not null,
  tags jsonb not null,
  created_at timestamptz not null default now(),
  unique (knowledge_base_id, position)
);

alter table public.act_knowledge_bases enable row level security;
alter table public.act_knowledge_items enable row level security;

grant select on public.act_knowledge_bases, public.act_knowledge_items to authenticated;

create policy "Owners read their knowledge bases" on public.act_knowledge_bases
  for select to authenticated using (owner_id = (select auth.uid()));

create policy "Owners read their knowledge" on public.act_knowledge_items
  for select to authenticated
  using (knowledge_base_id in (select id from public.act_knowledge_bases where owner_id = (select auth.uid())));

-- Adds to one of the owner's bases or, given none, to a new one. Gives the base's id.
create function private.add_knowledge(p_owner_id uuid, p_base_id uuid, p_source text, p_label text, p_chunks text[])
returns uuid
language plpgsql set search_path = '' as $$
declare
  most_items constant integer := 2000;
  held integer;
begin
  if p_base_id is null then
    insert into public.act_knowledge_bases (owner_id) values (p_owner_id) returning id into p_base_id;
  end if;

  perform from public.act_knowledge_bases where id = p_base_id and owner_id = p_owner_id for no key update;
  if not found then raise 'FORBIDDEN'; end if;

  select coalesce(max(position), 0) into held from public.act_knowledge_items where knowledge_base_id = p_base_id;
  if held + cardinality(p_chunks) > most_items then raise 'knowledge_base_full'; end if;

  insert into public.act_knowledge_items (knowledge_base_id, position, source, content_text, tags)
  select p_base_id, held + place, p_source, chunk, jsonb_strip_nulls(jsonb_build_object('label', p_label))
  from unnest(p_chunks) with ordinality as listed (chunk, place);
  return p_base_id;
end;
$$;
