-- How a block holds for the rows that clients write themselves. Procedures call `refuse_if_blocked` on their own.

-- It runs after the write, once the row rules have checked the writer. Before it, a forged writer would learn
-- who has blocked whom.
create function private.refuse_blocked_writer() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  case tg_table_name
    when 'chat_messages' then
      perform private.refuse_if_blocked(new.sender_id, person)
      from public.chat_conversations as chat, unnest(chat.direct_pair) as person
      where chat.id = new.conversation_id and person <> new.sender_id;
    when 'active_calls' then
      perform private.refuse_if_blocked(new.caller_id, new.callee_id);
    when 'post_likes', 'post_comments' then
      perform private.refuse_if_blocked(new.user_id, user_id) from public.posts where id = new.post_id;
    when 'live_comments' then
      perform private.refuse_if_blocked(new.user_id, host_user_id) from public.live_rooms where id = new.room_id;
    when 'mall_shop_followers' then
      perform private.refuse_if_blocked(new.follower_user_id, user_id)
      from public.mall_merchants where id = new.shop_merchant_id;
    when 'mall_orders' then
      perform private.refuse_if_blocked(new.buyer_user_id, user_id) from public.mall_merchants where id = new.merchant_id;
  end case;
  return null;
end;
$$;

do $$
declare
  v_table text;
  v_author text;
begin
  foreach v_table in array array[
    'chat_messages', 'active_calls', 'post_likes', 'post_comments', 'live_comments', 'mall_shop_followers', 'mall_orders'
  ] loop
    execute format($ddl$
      create trigger refuse_blocked_writer after insert on public.%I
        for each row execute function private.refuse_blocked_writer();
    $ddl$, v_table);
  end loop;

  -- In a group, or at a third person's post or broadcast, a blocked user speaks on, and only the blocker does not
  -- hear it. The first test is evaluated once for a statement, and settles nearly every row. What a group itself says,
  -- such as who has let whom in, has no author.
  for v_table, v_author in values
    ('chat_messages', 'case when content_type <> ''system'' then sender_id end'),
    ('post_comments', 'user_id'), ('live_comments', 'user_id')
  loop
    execute format($ddl$
      create policy "A blocker does not read what the blocked user has written since" on public.%1$I
        as restrictive for select to authenticated
        using (
          (%2$s in (select blocked_user_id from public.user_blocks)) is not true
          or created_at < (select block.created_at from public.user_blocks as block where blocked_user_id = %2$s)
        );
    $ddl$, v_table, v_author);
  end loop;
end $$;
