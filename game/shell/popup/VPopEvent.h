// Which dialogs may open by themselves, by the names that the pop_dialog table uses. Their numbers stay: there is
// no 91.
#pragma once
#include "engine/core/NamedEnum.h"

NAMED_ENUM(VPopEvent, NULL_, beginner_pack, energy_dialog, seven_days, fb_guide, first_bind_reward, monthly_login,
           remove_ads, new_feature, rate_us, m3_clear, weekly_challenge, unimplement, sale_package, unlock_event_room,
           festival_detail, halloween_currency_pack, update_reward, festival_iap_group, festival_room_tips,
           constant_win, constant_win_animation, version_update, blueprint, show_room_name, bank, eight_days,
           beat_level, lucky_wheel, square_tournament_detail, square_tournament_rank, square_tournament_anni,
           square_tournament_end, festival_furniture_package, festival_cur_package, festival_jigsaw_package,
           new_room_intro, festival_currency_complete, check_notification_8days, membership_detail, player_card_notice,
           square_tournament_enter, gift_wheel, beginner_event, check_notification_clearall, weekend_reward,
           regress_reward, under_age_tips, total_recharge, invite_newer_detail, invite_newer_end, coin_complete,
           recommend_update, lost_warning, juice_station_point_tip, beat_level_reward, activity_cooperation,
           palace_activity_cooperation_1, palace_activity_cooperation_2, palace_activity_cooperation_3,
           palace_activity_cooperation_4_1, palace_activity_cooperation_4_2, battlepass_detail, battlepass_passlevel,
           battlepass_prenotice, after_level_animation, pet_room_unlock, return_house_disappear, return_house_tips,
           house_return_coin, house_return_notice, new_beginner_event, five_flower_complete_three, story_mail,
           beginner_pack_line, juice_station_fte, bake_cake_normal, bake_cake_finish, extra_level_chest_change,
           extra_level_fail, extra_level_finish, new_feature_brand, brand_pk_passlevel, brand_pk_start, brand_pk_end,
           house_return_fes_furniture_package, house_return_start, brand_treasure_chest_start, brand_treasure_chest_end,
           snack_bar_reopen, snack_bar_remind, all_pass_tournament_start = 92, all_pass_tournament_detail,
           all_pass_new_level, palace_main_preview, palace_chapter_preview, palace_chapter_start, user_review_start,
           palace_lucky_draw_start, palace_lucky_draw_enough, palace_puzzle_start, palace_puzzle_end, palace_quiz,
           palace_quest_tips, overtime_festival, palace_chapter_end, palace_pack, palace_constant,
           palace_activity_cooperation_5, palace_activity_cooperation_6, palace_activity_cooperation_7,
           palace_activity_cooperation_8, palace_activity_cooperation_9, palace_activity_cooperation_10,
           battle_pass_double_points, device_id_tips)

// Also for a name that is not listed above: a new feature needs no place there. Its number lasts as long as the game.
VPopEvent PopEventNamed(const std::string& name);
