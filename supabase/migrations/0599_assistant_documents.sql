-- The documents that My AI writes. No row rule opens the bucket: they are reached by signed addresses alone.

insert into storage.buckets (id, name, public, file_size_limit)
values ('ai-documents', 'ai-documents', false, 20 * 1024 * 1024);
