-- A creator's works, their files, and the products that shops sell.

create table public.my_ai_generated_assets (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  asset_type text not null check (length(asset_type) <= 64),
  -- No foreign key: a work outlives the chat that it came from.
  source_message_id uuid unique,
  title text check (length(title) <= 500),
  cover_url text check (length(cover_url) <= 32000),
  asset_data jsonb not null default '{}' check (jsonb_typeof(asset_data) = 'object')
    check (length(asset_data::text) <= 64000),
  monetize_eligible boolean not null default true,
  created_at timestamptz not null default now()
);

create index on public.my_ai_generated_assets (user_id, created_at desc);

alter table public.my_ai_generated_assets enable row level security;
call private.limit_inserts('public.my_ai_generated_assets', 300, '1 hour');

grant
  select,
  insert (user_id, asset_type, source_message_id, title, cover_url, asset_data),
  update (user_id, asset_type, source_message_id, title, cover_url, asset_data)
on public.my_ai_generated_assets to authenticated;

create policy "Users keep their own works" on public.my_ai_generated_assets
  for all to authenticated using (user_id = (select auth.uid()));

-- A message yields one work, so whoever else named it first would block its sender.
create policy "A work comes only from a message of one's own" on public.my_ai_generated_assets
  as restrictive for all to authenticated
  using (true)
  with check (
    source_message_id is null or exists (
      select from public.chat_messages as message
      where message.id = source_message_id and message.sender_id = (select auth.uid())
    )
  );

insert into storage.buckets (id, name, public, file_size_limit, allowed_mime_types)
values ('creator-assets', 'creator-assets', true, 50 * 1024 * 1024,
  private.media_types() || '{application/pdf,text/plain,application/epub+zip}');

create policy "Creators upload works under their own id" on storage.objects
  for insert to authenticated
  with check (bucket_id = 'creator-assets' and (storage.foldername(name))[1] = (select auth.uid())::text);

create table public.mall_products (
  id uuid primary key default gen_random_uuid(),
  merchant_id uuid not null references public.mall_merchants on delete cascade,
  -- The shop's.
  user_id uuid,
  title text not null check (btrim(title) <> '' and char_length(title) <= 80),
  description text check (char_length(description) <= 500),
  -- For a video or an audio work, the media file itself.
  cover_url text check (length(cover_url) <= 32000),
  -- NaN counts as greater than every number.
  price_quon numeric(14, 4) not null check (price_quon between 1 and 1000000),
  product_type text not null check (product_type in ('physical', 'digital')),
  digital_subtype text check (length(digital_subtype) <= 64),
  origin_type text check (length(origin_type) <= 64),
  my_ai_source_id uuid references public.my_ai_generated_assets on delete set null,
  listed_via text check (length(listed_via) <= 64),
  certified_at timestamptz,
  -- The merchant's own points. The mall only shows them.
  bonus_points integer not null default 0 check (bonus_points >= 0),
  bonus_points_disclaimer text,
  status text not null default 'active' check (status in ('active', 'paused', 'sold_out', 'deleted')),
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);

create index on public.mall_products (created_at desc) where status = 'active';
create index on public.mall_products (merchant_id, created_at desc);
create index on public.mall_products (my_ai_source_id);

create trigger touch_updated_at before update on public.mall_products
  for each row execute function private.touch_updated_at();

create trigger name_owner before insert on public.mall_products
  for each row execute function private.name_owner('public.mall_merchants', 'merchant_id');

create trigger guard_deleted before update of status on public.mall_products
  for each row when (
    old.status = 'deleted' and new.status <> 'deleted'
    and current_user = 'authenticated' and not private.administers_module('shops')
  )
  execute function private.refuse_write('Only a platform administrator restores a deleted product');

-- Whether the backend made this file for the user: only those addresses are written by nobody else.
create function private.was_made_for(p_user_id uuid, p_address text) returns boolean
language plpgsql stable set search_path = '' as $$
begin
  return exists (select from public.image_projects where user_id = p_user_id and image_url = p_address)
    or exists (select from private.video_predictions where user_id = p_user_id and video_url = p_address)
    or exists (select from public.microfilm_projects where user_id = p_user_id and final_video_url = p_address)
    or exists (
      select from public.ppt_slides join public.ppt_projects as deck on deck.id = project_id
      where user_id = p_user_id and image_url = p_address and image_url like '%/generated-images/%'
    )
    or exists (
      select from private.made_files join storage.objects as file on file.id = file_id
      where user_id = p_user_id and is_my_ais
        and p_address ~ ('^https?://[^/]+/storage/v1/object/public/published-media/' || name || '$')
    )
    or exists (
      select from public.async_tasks
      where user_id = p_user_id and status = 'completed' and p_address ~ ('^https?://[^/]+/storage/v1/object/public/gift-videos/' || id || '\.\w+$')
    );
end;
$$;

-- Only what My AI made is certified, and never an upload.
create function private.certify_product() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if private.was_made_for(auth.uid(), new.cover_url) then
    new.origin_type := 'my_ai_native';
    new.certified_at := now();
  end if;
  return new;
end;
$$;

create trigger certify_product before insert on public.mall_products
  for each row when (current_user = 'authenticated') execute function private.certify_product();

-- What a buyer gets: the work's own file, or else what the product shows. Its address is for whoever has bought it.
create table public.mall_product_files (
  product_id uuid primary key references public.mall_products on delete cascade,
  -- The shop's.
  user_id uuid,
  file_url text not null
);

alter table public.mall_product_files enable row level security;

grant select on public.mall_product_files to anon, authenticated;

create policy "Sellers read their works' files" on public.mall_product_files
  for select to authenticated using (user_id = (select auth.uid()));

-- Noted as the work is listed, so that no later change of the work reaches its buyers. The product keeps both files, so each
-- must be one that a row can keep: stored here, in no other user's folder, and named by its plain address.
create function private.note_product_file() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_file constant text := coalesce(
    (select asset_data ->> 'file_url' from public.my_ai_generated_assets where id = new.my_ai_source_id), new.cover_url);
  v_address text;
begin
  foreach v_address in array array[new.cover_url, v_file] loop
    if v_address !~ '^data:' and not exists (
      select from private.files_of(jsonb_build_object('user_id', new.user_id, 'address', v_address))
      where split_part(v_address, '?', 1) ~ '^https?://[\w.:-]+(/[\w-][\w.-]*)+$'
    ) then
      raise insufficient_privilege using message = 'Only a work of one''s own is sold';
    end if;
  end loop;
  if v_file is not null then
    insert into public.mall_product_files values (new.id, new.user_id, v_file);
  end if;
  return null;
end;
$$;

create trigger note_product_file after insert on public.mall_products
  for each row when (new.product_type = 'digital') execute function private.note_product_file();

alter table public.mall_products enable row level security;
-- Everyone sees the newest products first, so nobody may bury the others'.
call private.limit_inserts('public.mall_products', 10, '6 hours', p_newcomers => 20);

create trigger insert_once before insert on public.mall_products
  for each row when (current_user = 'authenticated') execute function private.insert_once();

grant select on public.mall_products to anon, authenticated;
grant
  insert (
    id, merchant_id, title, description, cover_url, price_quon, product_type, digital_subtype,
    my_ai_source_id, listed_via, status
  ),
  update (title, description, price_quon, status, updated_at)
on public.mall_products to authenticated;

create policy "Everyone reads the products on sale" on public.mall_products
  for select to anon, authenticated using (status = 'active');

create policy "Owners and platform administrators read every product" on public.mall_products
  for select to authenticated
  using (merchant_id in (select private.my_shop_ids()) or (select private.administers_module('shops')));

-- Digital only: calling a work physical would earn its seller the larger share.
create policy "Owners list their own works" on public.mall_products
  for insert to authenticated
  with check (
    merchant_id in (select private.my_shop_ids())
    and product_type = 'digital'
    and exists (
      select from public.my_ai_generated_assets work
      where work.id = my_ai_source_id and work.user_id = (select auth.uid()) and work.monetize_eligible
    )
  );

create policy "Owners and platform administrators change a product" on public.mall_products
  for update to authenticated
  using (merchant_id in (select private.my_shop_ids()) or (select private.administers_module('shops')));
