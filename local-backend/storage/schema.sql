create schema storage;
grant usage on schema storage to anon, authenticated, service_role;

create table storage.buckets (
  id text primary key,
  name text not null unique,
  public boolean not null default false,
  file_size_limit bigint,
  -- Whole types ("image/png") or families ("image/*"). None allows every type.
  allowed_mime_types text[],
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);

create table storage.objects (
  id uuid primary key default gen_random_uuid(),
  bucket_id text not null references storage.buckets,
  name text not null,
  owner uuid,
  owner_id text,
  -- Names the file that holds the content; every upload makes a new one.
  version text,
  metadata jsonb,
  user_metadata jsonb,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),
  unique (bucket_id, name)
);

alter table storage.buckets enable row level security;
alter table storage.objects enable row level security;
grant select, insert, update, delete on storage.buckets, storage.objects to anon, authenticated, service_role;

-- For row rules: 'a/b/c.png' has the folders {a,b} and the file name 'c.png'.
create function storage.foldername(name text) returns text[] language sql immutable
return trim_array(string_to_array(name, '/'), 1);

create function storage.filename(name text) returns text language sql immutable
return split_part(name, '/', -1);

grant execute on function storage.foldername, storage.filename to anon, authenticated, service_role;
