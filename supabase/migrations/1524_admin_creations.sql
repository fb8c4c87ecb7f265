-- The works that a user keeps in My Creations: one table for each kind, all alike. No row is ever deleted, and
-- only the platform could mark one as sold.

do $$
declare
  v_table text;
begin
  foreach v_table in array array[
    'creator_images', 'creator_videos', 'creator_films', 'creator_music', 'creator_novels', 'creator_patents'
  ] loop
    execute format($table$
      create table public.%1$I (
        id uuid primary key default gen_random_uuid(),
        creator_id uuid not null references public.users on delete cascade,
        title text not null check (btrim(title) <> '') check (length(title) <= 120),
        description text check (length(description) <= 1000),
        status text not null default 'draft' check (status in ('draft', 'listed', 'sold', 'removed')),
        price_quon numeric(14, 4) check (price_quon between 0 and 1e9),
        price_usd numeric(12, 2) check (price_usd between 0 and 1e9),
        cover_url text check (length(cover_url) <= 2000),
        asset_url text check (length(asset_url) <= 2000),
        metadata jsonb not null default '{}' check (jsonb_typeof(metadata) = 'object')
          check (length(metadata::text) <= 4000),
        buyer_id uuid references public.users on delete set null,
        sold_at timestamptz,
        created_at timestamptz not null default now(),
        updated_at timestamptz not null default now()
      );

      create index on public.%1$I (creator_id, created_at desc);
      create index on public.%1$I (buyer_id);

      create trigger touch_updated_at before update on public.%1$I
        for each row execute function private.touch_updated_at();

      alter table public.%1$I enable row level security;
      call private.limit_inserts('public.%1$I', 100, '1 hour');

      create trigger insert_once before insert on public.%1$I
        for each row when (current_user = 'authenticated') execute function private.insert_once();

      grant
        select,
        insert (id, creator_id, title, description, status, price_quon, price_usd, cover_url, asset_url, metadata),
        update (status)
      on public.%1$I to authenticated;

      create policy "Creators read their works" on public.%1$I
        for select to authenticated using (creator_id = (select auth.uid()));

      create policy "Creators save drafts" on public.%1$I
        for insert to authenticated with check (creator_id = (select auth.uid()) and status = 'draft');

      create policy "Creators list, unlist and remove what is still theirs" on public.%1$I
        for update to authenticated
        using (creator_id = (select auth.uid()) and status in ('draft', 'listed'))
        with check (status <> 'sold');
    $table$, v_table);
  end loop;
end;
$$;
