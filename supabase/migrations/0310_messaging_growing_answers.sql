-- My AI's answers while they are written. One that its process or the model breaks off is left here, and the job
-- "finish-answers" writes it anew.
create table private.growing_answers (
  message_id uuid primary key references public.chat_messages on delete cascade,
  -- What the model was asked.
  turns jsonb not null,
  begun_at timestamptz not null default now(),
  tries integer not null default 0
);

alter table private.growing_answers enable row level security;

insert into private.jobs (name, every) values ('finish-answers', '1 minute');
