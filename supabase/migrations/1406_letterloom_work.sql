-- What is left to do for a mail that came in; a finished one has no row. Any number of runs take mails from here
-- side by side.
create table public.email_work (
  message_id uuid primary key references public.email_messages on delete cascade,
  user_id uuid not null references public.users on delete cascade,
  -- "summary" asks the model, "card" applies the push rules, "answer" asks the delegate. From "sending" on, the
  -- delegate's answer may be on its way.
  stage text not null default 'summary' check (stage in ('summary', 'card', 'answer', 'sending')),
  -- Whether the mail came after the mailbox was bound. An older one is only summarised.
  is_news boolean not null,
  -- When the mail's turn comes. The mails of one mailbox stand a second apart, so a small one overtakes a huge one.
  turn timestamptz not null,
  -- Until then the mail belongs to the run that claimed it, unless that has died.
  free_at timestamptz not null default '-infinity',
  -- How often this stage was begun. With the stage it names the claim, which the next one makes void.
  tries integer not null default 0,
  -- How often the model or Gmail has failed this stage. Such a mail rests, and then lets all others go first.
  failures integer not null default 0
);

create index on public.email_work ((failures > 0), turn);
create index on public.email_work (user_id, failures);
alter table public.email_work enable row level security;

grant select (user_id, failures) on public.email_work to authenticated;

create policy "Owners see which mails are worked on" on public.email_work
  for select to authenticated using (user_id = (select auth.uid()));

-- The sync itself works on what it finds. This takes up what a run left behind.
insert into private.jobs (name, every) values ('gmail-work', '1 minute');
