-- Feedback is a message to the feedback centre, an account of the platform's own.

do $$
declare
  v_id constant uuid := gen_random_uuid();
begin
  insert into auth.users (id) values (v_id);
  update public.user_profiles set display_name = 'Zumi Feedback' where user_id = v_id;
  update public.users set zumi_number = '21150002001', account_status = 'system' where user_id = v_id;
end;
$$;

-- Gives back the sign-up number that the centre held for a moment.
alter sequence private.zumi_numbers restart;

-- Whether a report tells of a child in danger, in whatever words: of a child, who may be the one that writes, and of what
-- nobody may do to one. A false alarm costs a glance.
create function private.tells_of_child_in_danger(p_report text) returns boolean
language sql immutable return
  p_report ~* '(report|举报)\W*(child safety|儿童安全)|\mcsa[em]\M|\mpa?edo(s|phil\w*)?\M|[恋戀娈孌]童'
  or (
    p_report ~* '\m(child(ren)?|kids?|under-?aged?|teen(ager)?s?|(grand|step)?(daughter|son)s?|toddlers?)\M|'
      '\m(school)?(girl|boy)s?\M|\m(little|younger) (sister|brother)s?\M|\m(nieces?|nephews?|pupils?)\M|'
      '\mminors?\M(?! (bug|issue|problem|detail|thing))|\m1?\d[- ]?(years?[- ]old|y/?o)\M|'
      '\m(i.?m|i am|s?he.?s|is|aged?) (1[0-7]|[5-9])\M(?! (quon|minutes|hours|days))|'
      '[儿兒女男幼]童|孩|未成年|女[儿兒]|[儿兒]子|[学學]生|妹妹|弟弟|[\d一二三四五六七八九十] ?[岁歲]'
    and p_report ~* '\m(nudes?|nudity|naked|undress|takes? off|underwear|intimate|private parts|sex\w*|porn\w*)\M|'
      '\m(groom(s|ed|ing)?|molest\w*|abus\w*|rape[ds]?|rapist|predators?|traffick\w*|kidnap\w*|abduct\w*)\M|'
      '\m(dick|penis|strangers?|harass\w*|stalk\w*|blackmail\w*|threat\w*|beat(s|en|ing)?|meet (up|him|her|me|my))\M|'
      '裸|[脱脫][衣光掉]|[内內]衣|下[体體]|色情|性[侵虐]|[骚騷][扰擾]|猥|[诱誘][骗騙拐]|[强強][奸姦]|拐[卖賣]|[绑綁]架|虐待|'
      '私密|陌生人|勒索|威[胁脅]|[开開]房|[见見]面|[殴毆挨]打|打[小孩]|'
      -- Or just of somebody else: "He keeps asking my daughter for photos".
      '\m(he|man|men|guys?|adults?|some(one|body)|this (user|person|account)|teacher|coach|uncle)\M|'
      '\m(touch\w*|hurt\w*|kill\w*|suicid\w*|bull(y|ied|ies|ying)|sell(s|ing)?|danc(es|ing))\M|'
      '(?<!其)他|被人|[这這有][个個]?人|[这這][个個]用|男的|大人|成年人|叔叔|网友|網友|摸|欺[负負凌]|[伤傷]害|[杀殺]|[卖賣]|跳舞'
  );

-- Gives the message's id. An urgent report is marked `p0_alert`, which no client can do itself. One about a child's
-- safety is always the gravest, whatever an installed app has worked out.
create function public.send_feedback_message(
  p_sender_id uuid, p_recipient_id uuid, p_ticket_id text, p_content text, p_metadata jsonb,
  p_idempotency_key text default gen_random_uuid()::text
) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_source constant text := case
    when private.tells_of_child_in_danger(p_content) then 'child-safety' else left(p_metadata ->> 'source', 100)
  end;
  v_severity constant text := case when v_source = 'child-safety' then 'P0' else p_metadata ->> 'severity' end;
  v_deed record;
  v_sent bigint;
  v_chat_id uuid;
begin
  if not exists (select from private.chat_people where user_id = p_sender_id and user_id = auth.uid())
    or not exists (select from public.users where user_id = p_recipient_id and zumi_number = '21150002001')
  then
    raise insufficient_privilege using message = 'FORBIDDEN';
  elsif (
    v_severity in ('P0', 'P1', 'P2', 'P3') and p_metadata ->> 'type' in ('bug', 'suggest', 'feature', 'other')
    and length(p_ticket_id) between 1 and 40 and p_content <> ''
  ) is not true then
    raise 'VALIDATION_ERROR';
  end if;

  v_deed := private.begin_deed(p_sender_id, p_idempotency_key, 'feedback');
  if v_deed.repeated then
    return v_deed.id;
  end if;
  v_sent := private.count_call('feedback:' || p_sender_id, '1 hour');
  if v_sent > 10 then
    raise 'RATE_LIMITED';
  -- One person reads the urgent ones, and a false one looks like a child in danger.
  elsif not private.count_within(
    private.newcomers_limits('feedback', p_sender_id, private.caller_address(), 40, v_sent = 1), '1 hour', 1)
  then
    raise 'too_many_newcomers';
  end if;

  -- Whoever cannot get back into their account may say so.
  perform set_config('private.open_while_held', 'yes', true);
  if v_source = 'child-safety' then
    -- Whom it is about may be of the family, and look at the same phone. So it stands in a chat that nobody is in.
    insert into public.chat_conversations (type) values ('group') returning id into v_chat_id;
  else
    v_chat_id := private.find_or_create_direct_chat(p_sender_id, p_recipient_id);
  end if;
  insert into public.chat_messages (id, conversation_id, sender_id, content, metadata)
  values (
    v_deed.id, v_chat_id, p_sender_id, p_content,
    jsonb_strip_nulls(jsonb_build_object(
      'ticket_id', p_ticket_id, 'type', p_metadata ->> 'type', 'severity', v_severity,
      'source', v_source, 'path', left(p_metadata ->> 'path', 2000),
      'p0_alert', case when v_severity in ('P0', 'P1') then true end
    ))
  );
  return v_deed.id;
end;
$$;

grant execute on function public.send_feedback_message to authenticated;
