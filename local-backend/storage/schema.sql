create schema storage;
grant usage on schema storage to anon, authenticated, service_role;

-- The tables have every column of a hosted project's, also those that the local service does not use, so that SQL which
-- fails there on an ambiguous name fails here too.
create type storage.buckettype as enum ('STANDARD', 'ANALYTICS', 'VECTOR');

create table storage.buckets (
  id text primary key,
  name text not null unique,
  owner uuid,
  owner_id text,
  public boolean not null default false,
  file_size_limit bigint,
  -- Whole types ("image/png") or families ("image/*"). None allows every type.
  allowed_mime_types text[],
  avif_autodetection boolean default false,
  type storage.buckettype not null default 'STANDARD',
  versioning_status text not null default 'DISABLED',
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
  path_tokens text[] generated always as (string_to_array(name, '/')) stored,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),
  last_accessed_at timestamptz default now(),
  archived_at timestamptz,
  is_delete_marker boolean not null default false,
  is_versioned boolean not null default false,
  unique (bucket_id, name)
);

alter table storage.buckets enable row level security;
alter table storage.objects enable row level security;
grant select, insert, update, delete on storage.buckets, storage.objects to anon, authenticated, service_role;
alter table storage.objects owner to postgres;

-- For row rules: 'a/b/c.png' has the folders {a,b} and the file name 'c.png'.
create function storage.foldername(name text) returns text[] language sql immutable
return trim_array(string_to_array(name, '/'), 1);

create function storage.filename(name text) returns text language sql immutable
return split_part(name, '/', -1);

-- What the service is doing for the caller, such as "storage.object.sign_upload_url".
create function storage.allow_only_operation(expected_operation text) returns boolean language sql stable
return coalesce(current_setting('storage.operation', true) in (expected_operation, 'storage.' || expected_operation), false);

grant execute on function storage.foldername, storage.filename, storage.allow_only_operation
to anon, authenticated, service_role;
